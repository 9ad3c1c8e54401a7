using Engine.Authoring;

namespace Engine.Drawing;

/// <summary>
/// A shader with values for its properties. A loaded material is shared: a change shows on all that use it, so whoever wants to
/// change only their own takes a <see cref="Copy"/>. A property that the shader does not have reads as zero and ignores what is
/// set.
/// </summary>
public sealed class Material : DataAsset
{
    /// <summary>A number, several, a colour, the name of a picture, or "true" for a keyword.</summary>
    [Authored]
    public sealed class Setting
    {
        [Authored(Required = true)] public string Name { get; set; } = "";
        [Authored(Required = true)] public string Value { get; set; } = "";
    }

    private float[] _numbers = [];
    private Picture?[] _textures = [];

    [Authored(Required = true)] public Shader Shader { get; private set; } = null!;

    /// <summary>How far beyond its graphic it may draw, in the graphic's units.</summary>
    [Authored] public float Margin { get; private set; }

    /// <summary>While these properties are all zero, the shader would change nothing, and is not run.</summary>
    [Authored] private string[] PlainWhileZero { get; set; } = [];

    /// <summary>
    /// A promise that the shader only mixes the four channels of its content, in the same shares everywhere and at all times.
    /// Without a graphics card that is done some thirty times faster.
    /// </summary>
    [Authored] private bool Mixes { get; set; }

    /// <summary>The same promise, for as long as these properties are all zero.</summary>
    [Authored] private string[] MixesWhileZero { get; set; } = [];

    /// <summary>Each of these properties takes the content away, as it goes from 0 to 1.</summary>
    [Authored] private string[] HiddenBy { get; set; } = [];

    [Authored] private Setting[] Properties { get; set; } = [];

    internal ReadOnlySpan<float> Numbers => _numbers;

    internal ReadOnlySpan<Picture?> Textures => _textures;

    internal bool IsPlain => AreZero(PlainWhileZero);

    internal bool OnlyMixes => Mixes || AreZero(MixesWhileZero);

    /// <summary>How much of its content it lets be seen, from 0 to 1.</summary>
    internal float Presence
    {
        get
        {
            var presence = 1f;
            foreach (var property in HiddenBy)
                presence *= 1 - GetFloat(property);
            return presence;
        }
    }

    public bool HasProperty(string name) => Shader.Properties.ContainsKey(name);

    public float GetFloat(string name) => GetVector(name).X;

    public void SetFloat(string name, float value) => SetVector(name, new Vector4(value));

    /// <summary>The shader gets it as it is, not premultiplied.</summary>
    public Color GetColor(string name) => Color.FromVector(GetVector(name));

    public void SetColor(string name, Color value) => SetVector(name, value.ToVector());

    /// <summary>A keyword is a float of the shader that is 0 or 1.</summary>
    public void SetKeyword(string name, bool isOn) => SetFloat(name, isOn ? 1 : 0);

    public Vector4 GetVector(string name)
    {
        Span<float> all = [0, 0, 0, 0];
        NumbersOf(name).CopyTo(all);
        return new Vector4(all);
    }

    public void SetVector(string name, Vector4 value)
    {
        var stored = NumbersOf(name);
        ReadOnlySpan<float> all = [value.X, value.Y, value.Z, value.W];
        if (all.StartsWith(stored))
            return;

        all[..stored.Length].CopyTo(stored);
        Runtime.Renderer.Invalidate();
    }

    /// <summary>The shader sees it stretched over the graphic's rectangle.</summary>
    public Picture? GetTexture(string name) =>
        Shader.Properties.TryGetValue(name, out var slot) && slot.IsTexture ? _textures[slot.Index] : null;

    public void SetTexture(string name, Picture? value)
    {
        if (!Shader.Properties.TryGetValue(name, out var slot) || !slot.IsTexture || _textures[slot.Index] == value)
            return;

        _textures[slot.Index] = value;
        Runtime.Renderer.Invalidate();
    }

    public Material Copy()
    {
        var copy = (Material)MemberwiseClone();
        (copy._numbers, copy._textures) = ([.. _numbers], [.. _textures]);
        return copy;
    }

    /// <summary>Takes the value of every property that both have.</summary>
    public void CopyPropertiesFrom(Material other)
    {
        foreach (var (name, slot) in other.Shader.Properties)
        {
            if (slot.IsTexture)
                SetTexture(name, other.GetTexture(name));
            else
                SetVector(name, other.GetVector(name));
        }
    }

    protected override void OnLoaded()
    {
        (_numbers, _textures) = (new float[Shader.NumberCount], new Picture?[Shader.TextureCount]);
        string[] named = [.. Properties.Select(setting => setting.Name), .. PlainWhileZero, .. MixesWhileZero, .. HiddenBy];
        if (named.FirstOrDefault(name => !HasProperty(name)) is { } unknown)
            throw new FormatException(
                $"Expected one of {string.Join(", ", Shader.Properties.Keys)}: {Shader} has no \"{unknown}\".");

        foreach (var setting in Properties)
            Apply(setting.Name, setting.Value, Theme.Current);
    }

    private void Apply(string name, string text, Theme theme)
    {
        var slot = Shader.Properties[name];
        if (slot.IsTexture)
        {
            SetTexture(name, Runtime.Assets.Load<Picture>(text));
            return;
        }

        SetVector(name, slot.Length switch
        {
            1 when text is "true" or "false" => new Vector4(text == "true" ? 1 : 0),
            1 => new Vector4(Values.Parse<float>(text, theme)),
            2 => new Vector4(Values.Parse<Vector2>(text, theme), 0, 0),
            3 => new Vector4(Values.Parse<Vector3>(text, theme), 0),
            _ => text.Contains(' ') ? Values.Parse<Vector4>(text, theme) : Values.Parse<Color>(text, theme).ToVector(),
        });
    }

    private Span<float> NumbersOf(string name) =>
        Shader.Properties.TryGetValue(name, out var slot) && !slot.IsTexture ? _numbers.AsSpan(slot.Index, slot.Length) : [];

    private bool AreZero(string[] properties)
    {
        foreach (var property in properties)
        {
            if (GetVector(property) != Vector4.Zero)
                return false;
        }
        return properties.Length > 0;
    }
}
