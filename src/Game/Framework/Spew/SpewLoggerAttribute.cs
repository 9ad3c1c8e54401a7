namespace Game.Framework.Spew;

/// <summary>Marks a class as a topic logger.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SpewLoggerAttribute : Attribute;
