using Engine.Drawing;

namespace Game.DevConsole;

/// <summary>Commands for the renderer.</summary>
[VexorConsoleCommandProvider]
public sealed class GraphicsConsoleCommands
{
    /// <summary>A shader is compiled when it is loaded, which otherwise happens with the first material that needs it.</summary>
    [VexorConsoleCommand("Warmshaders", "Warmshaders", "Warmshaders")]
    public string Warmshaders(string[] args)
    {
        var files = Runtime.Assets.Files.Where(file => Shader.Extensions.Contains(file.Extension)).ToList();
        files.ForEach(file => Runtime.Assets.Load<Shader>(file.Name));
        return $"Warmshaders: {files.Count} shaders are compiled.";
    }
}
