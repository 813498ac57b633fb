namespace Ambervale.Lodestar.DataModel.Commands;

/// <param name="model">Holds the token for signing in again.</param>
public sealed class CommandFactory(IModel model) : ICommandFactory
{
    public LoginCommand CreateMainTokenLoginCommand() => new(new(TokenTypes.MAIN_TOKEN, model.mainToken.Value));
}
