namespace Game.Framework;

/// <summary>Marks a class whose methods are console commands. It needs a constructor without arguments.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class VexorConsoleCommandProviderAttribute : Attribute;
