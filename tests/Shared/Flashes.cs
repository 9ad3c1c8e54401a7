using Engine.Hosting;
using SkiaSharp;

namespace Tests.Shared;

/// <summary>
/// Looks for flashes that can cause seizures. By WCAG 2.3.1, no more than a quarter of ten degrees of view may turn clearly
/// lighter and darker again more than three times in a second.
/// </summary>
internal static class Flashes
{
    private const int CellSize = 16, MostChanges = 6;
    private const float ClearChange = 0.1f, TooLightToMatter = 0.8f;

    /// <summary>Clicks there for a second.</summary>
    /// <returns>How much of the screen flashed too often, as a multiple of what may.</returns>
    public static float FromClicks(HeadlessHost host, Vector2 point, int perSecond) => FromTurns(host, perSecond, Click(point));

    /// <summary>Does these things in turn for a second.</summary>
    /// <inheritdoc cref="FromClicks"/>
    public static float FromTurns(HeadlessHost host, int perSecond, params HostEvent[][] acts)
    {
        const int Frames = (int)(1 / HeadlessHost.FrameTime);
        var columns = (int)host.ScreenSize.X / CellSize;
        var cells = new Cell[columns * ((int)host.ScreenSize.Y / CellSize)];
        for (var frame = 0; frame < Frames; frame++)
        {
            var isTime = frame * perSecond % Frames < perSecond;
            host.SendInOneFrame(HeadlessHost.FrameTime, isTime ? acts[frame * perSecond / Frames % acts.Length] : []);
            using var picture = host.TakePicture();
            using var small = picture.Resize(
                new SKImageInfo(columns, cells.Length / columns), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
            for (var index = 0; index < cells.Length; index++)
                cells[index].Follow(LuminanceOf(small.GetPixel(index % columns, index / columns)), isFirst: frame == 0);
        }

        // Ten degrees are 341 x 256 pixels of a screen that is 1024 wide.
        var allowed = 0.25f * (columns / 3f) * (columns / 4f);
        return cells.Count(cell => cell.Changes > MostChanges) / allowed;
    }

    public static HostEvent[] Click(Vector2 point) =>
        [new(HostEventKind.PointerDown) { Position = point }, new(HostEventKind.PointerUp) { Position = point }];

    public static HostEvent[] Tap(Key key) => [new(HostEventKind.KeyDown) { Key = key }, new(HostEventKind.KeyUp) { Key = key }];

    private static float LuminanceOf(SKColor color)
    {
        return 0.2126f * Linear(color.Red) + 0.7152f * Linear(color.Green) + 0.0722f * Linear(color.Blue);

        static float Linear(byte value) => MathF.Pow(value / 255f, 2.2f);
    }

    /// <summary>A small part of the screen, and how often its light has turned round.</summary>
    private struct Cell
    {
        private float _extreme;
        private bool _isRising;

        public int Changes { get; private set; }

        public void Follow(float light, bool isFirst)
        {
            if (isFirst || (_isRising ? light > _extreme : light < _extreme))
                _extreme = light;
            else if (Math.Abs(light - _extreme) >= ClearChange && Math.Min(light, _extreme) < TooLightToMatter)
                (_extreme, _isRising, Changes) = (light, !_isRising, Changes + 1);
        }
    }
}
