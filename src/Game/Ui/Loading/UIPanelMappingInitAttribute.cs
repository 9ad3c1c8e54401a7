namespace Game.Ui;

/// <summary>Marks the method that fills the <see cref="UIPanelMapping"/>.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class UIPanelMappingInitAttribute : Attribute;
