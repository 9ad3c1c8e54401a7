using System.Buffers.Binary;

namespace Engine.Sound;

/// <summary>
/// What is found out about an Ogg file without the decoder. That reads the whole file to tell its length; and its own seeking
/// throws at some frames, and at others never returns.
/// </summary>
internal static class OggPages
{
    private const int FlagsOffset = 5, LastFrameOffset = 6, HeaderLength = 27;
    private const int ChannelsOffset = 11, SampleRateOffset = 12;
    private const byte ContinuesPacket = 1, LongBlock = 2, LongBlockFollows = 8;

    private static ReadOnlySpan<byte> VorbisMark => "\u0001vorbis"u8;

    /// <summary>What its first and its last whole page say.</summary>
    /// <exception cref="InvalidDataException">It is not Ogg Vorbis.</exception>
    public static (int Channels, int SampleRate, long FrameCount) Describe(ReadOnlySpan<byte> file)
    {
        var header = StartsWithPage(file) ? file[(HeaderLength + file[HeaderLength - 1])..LengthOf(file)] : [];
        if (header.Length < SampleRateOffset + sizeof(int) || !header.StartsWith(VorbisMark))
            throw new InvalidDataException("Expected a sound in Ogg Vorbis.");

        var frameCount = 0L;
        for (var rest = file; StartsWithPage(rest); rest = rest[LengthOf(rest)..])
            frameCount = Math.Max(frameCount, BinaryPrimitives.ReadInt64LittleEndian(rest[LastFrameOffset..]));
        return (header[ChannelsOffset], BinaryPrimitives.ReadInt32LittleEndian(header[SampleRateOffset..]), frameCount);
    }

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
            else if (lastFrame > 0 && (page[FlagsOffset] & ContinuesPacket) == 0 && !EndsBeforeShortBlock(page))
                entry = start;
            start += LengthOf(page);
        }
        return entry > endOfHeaders ? [.. file.AsSpan(0, endOfHeaders), .. file.AsSpan(entry)] : file;
    }

    /// <summary>
    /// Whether the last packet that ends on the page is a long block with a short one after it. A decoder that starts there is
    /// mistaken about its place by some hundred frames, enough for a stem to be out of step.
    /// </summary>
    private static bool EndsBeforeShortBlock(ReadOnlySpan<byte> page)
    {
        var (packet, end) = (0, HeaderLength + page[HeaderLength - 1]);
        var next = end;
        foreach (var segment in page[HeaderLength..end])
        {
            end += segment;
            if (segment < byte.MaxValue)
                (packet, next) = (next, end);
        }
        return (page[packet] & (LongBlock | LongBlockFollows)) == LongBlock;
    }

    private static bool StartsWithPage(ReadOnlySpan<byte> bytes) =>
        bytes.Length >= HeaderLength && bytes.StartsWith("OggS"u8) && bytes.Length >= HeaderLength + bytes[HeaderLength - 1]
        && bytes.Length >= LengthOf(bytes);

    private static int LengthOf(ReadOnlySpan<byte> page)
    {
        var length = HeaderLength;
        foreach (var segment in page.Slice(HeaderLength, page[HeaderLength - 1]))
            length += 1 + segment;
        return length;
    }
}
