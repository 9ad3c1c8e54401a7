namespace Engine.Tests.Objects;

/// <summary>A component that does nothing, for routines to run on.</summary>
internal sealed class Idler : Component;
