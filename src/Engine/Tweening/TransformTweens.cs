using Engine.Animation;

namespace Engine.Tweening;

/// <summary>
/// Tweens of a transform. Unless a name says otherwise, a position is <see cref="Transform.Position"/>, from the anchors.
/// </summary>
public static class TransformTweens
{
    extension(Transform transform)
    {
        public ValueTween<Vector2> MoveTo(Vector2 position, float seconds) => transform.OfPosition(position, seconds);

        public ValueTween<Vector2> MoveBy(Vector2 offset, float seconds) =>
            transform.OfPosition(offset, seconds, (start, by, t) => start + by * t);

        public ValueTween<float> MoveXTo(float x, float seconds) => transform.Of(
            () => transform.Position.X, now => transform.Position = transform.Position with { X = now }, x, seconds);

        public ValueTween<float> MoveYTo(float y, float seconds) => transform.Of(
            () => transform.Position.Y, now => transform.Position = transform.Position with { Y = now }, y, seconds);

        public ValueTween<Vector2> MoveLocalTo(Vector2 position, float seconds) =>
            transform.Of(() => transform.LocalPosition, now => transform.LocalPosition = now, position, seconds);

        public ValueTween<Vector2> MoveInWorldTo(Vector2 position, float seconds) =>
            transform.Of(() => transform.WorldPosition, now => transform.WorldPosition = now, position, seconds);

        /// <summary>Moves by the offset in so many hops, each <paramref name="height"/> above the straight way.</summary>
        public ValueTween<Vector2> JumpBy(Vector2 offset, float height, int hops, float seconds) =>
            transform.OfPosition(offset, seconds, (start, by, t) =>
            {
                var hop = t * hops % 1;
                return start + by * t + new Vector2(0, 4 * height * hop * (1 - hop));
            }).Eased(Ease.Linear);

        public ValueTween<Vector2> ScaleTo(Vector2 scale, float seconds) => transform.OfScale(scale, seconds);

        public ValueTween<Vector2> ScaleTo(float scale, float seconds) => transform.OfScale(new Vector2(scale), seconds);

        public ValueTween<float> RotateTo(float degrees, float seconds) => transform.OfRotation(degrees, seconds);

        public ValueTween<float> RotateBy(float degrees, float seconds) =>
            transform.OfRotation(degrees, seconds, (start, by, t) => start + by * t);

        public ValueTween<Vector2> ResizeTo(Vector2 size, float seconds) =>
            transform.Of(() => transform.Size, transform.Resize, size, seconds);

        public ValueTween<Vector2> PivotTo(Vector2 pivot, float seconds) =>
            transform.Of(() => transform.Pivot, now => transform.Pivot = now, pivot, seconds);

        /// <summary>Swings about where it is, and comes to rest there.</summary>
        public Tween WobblePosition(Vector2 strength, Wobble wobble) =>
            transform.OfPosition(strength, wobble.Seconds, wobble.Around).Eased(Ease.Linear);

        /// <summary>The strength is added to the scale: with 1, a scale of 1 swings out to 2.</summary>
        public Tween WobbleScale(Vector2 strength, Wobble wobble) =>
            transform.OfScale(strength, wobble.Seconds, wobble.Around).Eased(Ease.Linear);

        public Tween WobbleRotation(float degrees, Wobble wobble) =>
            transform.OfRotation(degrees, wobble.Seconds, wobble.Around).Eased(Ease.Linear);

        private ValueTween<Vector2> OfPosition(Vector2 end, float seconds, Route<Vector2>? route = null) =>
            transform.Of(() => transform.Position, now => transform.Position = now, end, seconds, route);

        private ValueTween<Vector2> OfScale(Vector2 end, float seconds, Route<Vector2>? route = null) =>
            transform.Of(() => transform.Scale, now => transform.Scale = now, end, seconds, route);

        private ValueTween<float> OfRotation(float end, float seconds, Route<float>? route = null) =>
            transform.Of(() => transform.Rotation, now => transform.Rotation = now, end, seconds, route);

        private ValueTween<T> Of<T>(Func<T> get, Action<T> set, T end, float seconds, Route<T>? route = null) =>
            new ValueTween<T>(get, set, end, seconds, route).For(transform);
    }
}
