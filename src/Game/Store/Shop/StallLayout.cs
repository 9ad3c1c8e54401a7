namespace Game.Store;

/// <summary>
/// Arranges the shop's stall. The shopkeeper stands beside the shelves; in a tall window he stands above them, so that they are
/// as wide as the window and what lies on them is larger.
/// </summary>
public sealed class StallLayout : Component
{
    private const float ShelvesWidth = 1540;
    private const float RowHeight = 472;

    /// <summary>The height of the shelves with every section on them.</summary>
    private const float ShelvesHeight = 3 * RowHeight + 24;

    /// <summary>Of what the shelves begin below: the awning, or the edge of the counter.</summary>
    private const float AwningHeight = 172, EdgeHeight = 34;

    /// <summary>From the top of the stall to the counter: as it is drawn, and at most.</summary>
    private const float CounterAt = 722, LowestCounter = 1250;

    /// <summary>From the top of the stall to the cords of the offer, and the room that it needs with them.</summary>
    private const float OfferAt = 742, OfferWidth = 680, OfferHeight = 430;

    [Authored(Required = true)] private Transform _shopkeeper = null!;

    /// <summary>What stands below the counter when the shelves do not.</summary>
    [Authored(Required = true)] private SceneObject _underTheCounter = null!;

    /// <summary>The edge of the counter over the shelves.</summary>
    [Authored(Required = true)] private Transform _edge = null!;

    [Authored(Required = true)] private Transform _shelves = null!;

    /// <summary>The planks behind the shelves.</summary>
    [Authored(Required = true)] private Transform _wall = null!;

    /// <summary>The special offer, which hangs in front of the counter or beside the shopkeeper.</summary>
    [Authored(Required = true)] private Transform _offer = null!;

    protected override void OnEnabled() => OnResized();

    protected override void OnResized()
    {
        var size = Transform.Size;
        var larger = size.X / ShelvesWidth;
        var counter = Math.Clamp(size.Y - ShelvesHeight * larger, CounterAt, LowestCounter);
        var isTall = size.Y >= counter + 2 * RowHeight * larger;

        _underTheCounter.ActiveSelf = !isTall;
        _edge.Owner.ActiveSelf = isTall;
        if (isTall)
            Stack(size, counter, larger);
        else
            PutSideBySide(size.Y);
    }

    private static void Place(Transform part, Vector2 position, float scale) =>
        (part.Position, part.Scale) = (position, new Vector2(scale));

    private void PutSideBySide(float height)
    {
        Place(_shopkeeper, Vector2.Zero, 1);
        _shopkeeper.Resize(Axis.Vertical, height);
        Place(_wall, Vector2.Zero, 1);
        Place(_shelves, new Vector2(0, -AwningHeight), 1);
        _shelves.Resize(Axis.Vertical, height - AwningHeight);
        Place(_offer, Vector2.Zero, 1);
    }

    private void Stack(Vector2 size, float counter, float larger)
    {
        var window = counter / CounterAt;
        Place(_shopkeeper, Vector2.Zero, window);
        _shopkeeper.Resize(Axis.Vertical, CounterAt);
        _edge.Position = new Vector2(0, -counter);

        var top = counter + EdgeHeight;
        Place(_wall, Vector2.Zero, larger);
        Place(_shelves, new Vector2(0, -top), larger);
        _shelves.Resize(Axis.Vertical, (size.Y - top) / larger);

        var left = _shopkeeper.Size.X * window;
        var scale = Math.Min((counter - AwningHeight) / OfferHeight, (size.X - left) / OfferWidth);
        Place(_offer, new Vector2((left + size.X - _offer.Size.X * scale) / 2, OfferAt * scale - AwningHeight), scale);
    }
}
