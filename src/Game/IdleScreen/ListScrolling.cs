using Engine.Tweening;

namespace Game.IdleScreen;

/// <summary>Scrolls a list that hangs from the top of its viewport.</summary>
internal static class ListScrolling
{
    public const float GlideSeconds = 0.5f;

    /// <summary>How far to scroll to have a point of this depth in the middle, or as near as the ends allow.</summary>
    public static float OffsetThatCentres(this ScrollView list, float depth)
    {
        var view = list.Viewport.Size.Y;
        return Math.Clamp(depth - view / 2, 0, Math.Max(0, list.Content.Size.Y - view));
    }

    /// <summary>Ends a fling or a glide, which would pull against whoever moves the list next.</summary>
    public static void Halt(this ScrollView list)
    {
        list.StopMovement();
        Tween.StopAll(list.Content);
    }

    /// <summary>Goes to this offset. Only the last stretch is a glide, since rooms that rush past would flash.</summary>
    public static void ArriveAt(this ScrollView list, float offset)
    {
        list.Halt();
        list.Approach(list.Content.Position with { Y = offset });
        list.Content.MoveYTo(offset, GlideSeconds);
    }
}
