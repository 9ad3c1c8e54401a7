namespace Game.Serialization;

/// <summary>Keys of colour and of alpha over a time from 0 to 1, as a stream can bind them. Nothing draws one.</summary>
public sealed class Gradient
{
    public record struct ColorKey(float Time, Color Color);

    public record struct AlphaKey(float Time, float Alpha);

    public ColorKey[] ColorKeys { get; set; } = [];
    public AlphaKey[] AlphaKeys { get; set; } = [];
}
