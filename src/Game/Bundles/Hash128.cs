using System.Globalization;

namespace Game.Bundles;

/// <summary>The content hash of a bundle. All zero means "no hash".</summary>
public readonly record struct Hash128(UInt128 Bits)
{
    public bool IsValid => Bits != 0;

    public static Hash128 Of(ReadOnlySpan<byte> archive) => Parse(BundleFormat.HashOf(archive));

    /// <summary>Reads 32 hexadecimal digits; any other text gives the hash that is not valid.</summary>
    public static Hash128 Parse(string? text) =>
        text?.Length == 32 && UInt128.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits)
            ? new Hash128(bits)
            : default;

    public override string ToString() => Bits.ToString("x32", CultureInfo.InvariantCulture);
}
