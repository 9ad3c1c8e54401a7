using System.Buffers.Binary;

namespace Engine.Sound;

/// <summary>
/// Enters an Ogg file in the middle. The decoder's own seeking is not used: at some frames it throws, and at others it never
/// returns.
/// </summary>
internal static class OggPages
{
    private const int FlagsOffset = 5, LastFrameOffset = 6, HeaderLength = 27;
    private const byte ContinuesPacket = 1;

    /// <summary>
    /// The file's headers, followed by its sound from the last page that ends by this frame. A decoder knows where it is once it
    /// has read that page.
    /// </summary>
    public static byte[] From(byte[] file, long frame)
    {
        var (endOfHeaders, entry) = (0, 0);
        for (var start = 0; start + HeaderLength < file.Length;)
        {
            var page = file.AsSpan(start);
            var lastFrame = BinaryPrimitives.ReadInt64LittleEndian(page[LastFrameOffset..]);
            if (lastFrame > frame)
                break;

            if (lastFrame == 0)
                endOfHeaders = start + LengthOf(page);
            else if (lastFrame > 0 && (page[FlagsOffset] & ContinuesPacket) == 0)
                entry = start;
            start += LengthOf(page);
        }
        return entry > endOfHeaders ? [.. file.AsSpan(0, endOfHeaders), .. file.AsSpan(entry)] : file;
    }

    private static int LengthOf(ReadOnlySpan<byte> page)
    {
        var length = HeaderLength;
        foreach (var segment in page.Slice(HeaderLength, page[HeaderLength - 1]))
            length += 1 + segment;
        return length;
    }
}
