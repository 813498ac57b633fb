namespace AV.Q4.Client;

/// <summary>Marks what only holds the place of a service that is still to come, so that nobody takes it for done.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StandInAttribute : Attribute;
