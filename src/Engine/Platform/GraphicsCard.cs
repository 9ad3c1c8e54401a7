namespace Engine.Platform;

/// <summary>What draws the window, as OpenGL names it.</summary>
public sealed record GraphicsCard(string Name, string Vendor, string Version, string ShaderVersion)
{
    public static GraphicsCard Software { get; } = new("Software", "", "", "");
}
