namespace Ambervale.Lodestar.DataModel.Commands;

/// <summary>Marks a command with something that the transport adds to its request. Derived commands have it too.</summary>
[AttributeUsage(AttributeTargets.Class)]
public abstract class RequestKeyAttribute : Attribute;

public sealed class MainTokenRequiredAttribute : RequestKeyAttribute;

public sealed class AccessTokenRequiredAttribute : RequestKeyAttribute;

public sealed class GameIdRequiredAttribute : RequestKeyAttribute;

/// <param name="excludeFields">Fields of <see cref="DeviceInfo"/> that are sent empty.</param>
public sealed class DeviceInfoRequiredAttribute(params string[] excludeFields) : RequestKeyAttribute
{
    public string[] ExcludeFields { get; } = excludeFields;
}

public sealed class PlayerIdRequiredAttribute : RequestKeyAttribute;

public sealed class PlayerIdOptionalAttribute : RequestKeyAttribute;

public sealed class VersionRequiredAttribute : RequestKeyAttribute;

/// <summary>Without configs the command can't be sent properly.</summary>
public sealed class ConfigSettingsRequiredAttribute : RequestKeyAttribute;

public sealed class ConfigSettingsOptionalAttribute : RequestKeyAttribute;

public sealed class ModelVersionRequiredAttribute : RequestKeyAttribute;

public sealed class ModelVersionOptionalAttribute : RequestKeyAttribute;

public sealed class HostPlayerIdRequiredAttribute : RequestKeyAttribute;

public sealed class TraceIdRequiredAttribute : RequestKeyAttribute;
