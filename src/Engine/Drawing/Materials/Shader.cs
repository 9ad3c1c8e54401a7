using System.Text.RegularExpressions;
using Engine.Assets;
using SkiaSharp;

namespace Engine.Drawing;

/// <summary>
/// A program in Skia's shading language that gives each point of a graphic its colour, premultiplied. Points are in the
/// graphic's units from its upper left. Its uniforms are the properties of its materials, but for three that the engine fills:
/// <c>shader content</c> (what the graphic would have drawn), <c>float2 size</c> and <c>float time</c>.
/// </summary>
public sealed partial class Shader : Asset, IFileAsset<Shader>
{
    /// <summary>Where a uniform is kept: among the numbers, or, with a length of 0, among the textures.</summary>
    internal readonly record struct Slot(int Index, int Length)
    {
        public bool IsTexture => Length == 0;
    }

    private readonly Dictionary<string, Slot> _slots = [];

    private Shader(SKRuntimeEffect effect, string source)
    {
        Effect = effect;
        foreach (Match uniform in Uniform().Matches(source))
        {
            var length = uniform.Groups["length"] is { Success: true } digit ? digit.Value[0] - '0' : 1;
            var isTexture = uniform.Groups["type"].Value == "shader";
            _slots[uniform.Groups["name"].Value] = isTexture ? new Slot(TextureCount++, 0) : new Slot(NumberCount, length);
            NumberCount += isTexture ? 0 : length;
        }
        if (NumberCount * sizeof(float) != effect.UniformSize || TextureCount != effect.Children.Count)
            throw new FormatException("Expected one uniform to a line, each a float, float2, float3, float4 or shader.");

        (Content, Size, Time) = (Take("content"), Take("size"), Take("time"));

        Slot? Take(string name) => _slots.Remove(name, out var slot) ? slot : null;
    }

    public static string[] Extensions { get; } = [".sksl"];

    internal SKRuntimeEffect Effect { get; }
    internal IReadOnlyDictionary<string, Slot> Properties => _slots;
    internal int NumberCount { get; }
    internal int TextureCount { get; }
    internal Slot? Content { get; }
    internal Slot? Size { get; }
    internal Slot? Time { get; }

    public static Shader Read(AssetFile file)
    {
        var source = file.ReadText();
        if (SKRuntimeEffect.CreateShader(source, out var errors) is { } effect)
            return new Shader(effect, source);

        ContentError[] found = [.. CompilerError().Matches(errors)
            .Select(error => new ContentError(file.Location, int.Parse(error.Groups[1].ValueSpan), error.Groups[2].Value))];
        throw new ContentException(found.Length > 0 ? found : [new ContentError(file.Location, 0, errors)]);
    }

    [GeneratedRegex(@"^\s*uniform\s+(?<type>shader|float(?<length>[2-4])?)\s+(?<name>\w+)\s*;", RegexOptions.Multiline)]
    private static partial Regex Uniform();

    [GeneratedRegex(@"error: (\d+): (.*)")]
    private static partial Regex CompilerError();
}
