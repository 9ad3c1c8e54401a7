namespace Engine.Widgets;

/// <summary>The positions that the content of a scroll view may rest at along one axis.</summary>
/// <param name="Give">The length that an overshoot approaches and never reaches; 0 for hard ends.</param>
internal readonly record struct ScrollRange(float Low, float High, float Give)
{
    // How much of a pull the content follows just beyond an end.
    private const float Softness = 0.55f;

    public float Clamp(float position) => Math.Clamp(position, Low, High);

    /// <summary>Where a drag of this length leads. Beyond the ends it is like pulling a rubber band.</summary>
    public float Pull(float position, float by)
    {
        if (Give <= 0)
            return Clamp(position + by);

        var over = Math.Clamp(position - Clamp(position), -0.99f * Give, 0.99f * Give);
        var hand = Clamp(position) + over * Give / (Softness * (Give - Math.Abs(over))) + by;
        var pulled = (hand - Clamp(hand)) * Softness;
        return Clamp(hand) + pulled * Give / (Give + Math.Abs(pulled));
    }
}

/// <summary>
/// How a scroll view moves by itself along one axis: it coasts, or a spring draws it to a target. Both are solved exactly,
/// so the way is the same at every frame rate.
/// </summary>
internal sealed class ScrollMotion
{
    private const float Stiffness = 18, RestSpeed = 10, RestDistance = 0.25f;

    public float Velocity { get; set; }

    public float? Target { get; set; }

    public bool IsAtRest => Velocity == 0 && Target is null;

    public void Stop() => (Velocity, Target) = (0, null);

    /// <param name="friction">The share of its speed that coasting loses, per second and continuously.</param>
    /// <returns>The new position.</returns>
    public float Advance(float position, ScrollRange range, float friction, float seconds)
    {
        if (Target is not null || position != range.Clamp(position))
            return Spring(position, range.Clamp(Target ?? position), range, seconds);
        if (Math.Abs(Velocity) < RestSpeed)
        {
            Stop();
            return position;
        }

        var slowed = Velocity * MathF.Exp(-friction * seconds);
        var reached = position + (Velocity - slowed) / friction;
        var end = range.Clamp(reached);
        if (reached == end)
        {
            Velocity = slowed;
            return reached;
        }

        var atEnd = Velocity - (end - position) * friction;
        var left = seconds + MathF.Log(Math.Max(atEnd / Velocity, float.Epsilon)) / friction;
        Velocity = atEnd;
        return Spring(end, end, range, Math.Max(0, left));
    }

    // Critically damped: as quick as can be without swinging.
    private float Spring(float position, float target, ScrollRange range, float seconds)
    {
        var (offset, decay) = (position - target, MathF.Exp(-Stiffness * seconds));
        var push = Velocity + Stiffness * offset;
        position = target + (offset + push * seconds) * decay;
        (Velocity, Target) = ((Velocity - Stiffness * push * seconds) * decay, target);

        var hasArrived = Math.Abs(position - target) < RestDistance && Math.Abs(Velocity) < RestSpeed;
        if (!hasArrived && (range.Give > 0 || position == range.Clamp(position)))
            return position;

        Stop();
        return hasArrived ? target : range.Clamp(position);
    }
}
