using Engine.Animation;
using Engine.Authoring;
using Engine.Drawing;

namespace Engine.Particles;

/// <summary>
/// Sends out small pictures from anywhere in its object's rectangle. Lengths are in the object's units, y up; angles in degrees
/// against the clock, 0 being to the right. It is drawn in the order of the tree, or of a canvas of its own.
/// </summary>
public sealed class ParticleEmitter : Graphic
{
    private record struct Particle(
        Vector2 Position, Vector2 Velocity, float Size, float Angle, float Spin, float Age, float Life, Color Color);

    private const float WarmUpStep = 1f / 20;

    /// <summary>The most by which its first frame ages a particle. Else a long frame would end short sparks unseen.</summary>
    private const float LongestFirstStep = 1f / 20;

    private Particle[] _particles = [];
    private float _elapsed;
    private float _owed;
    private Rect _reach;
    private Matrix3x2 _lastPlace;

    public ParticleEmitter() => CatchesPointer = false;

    [Authored(Required = true)] public Picture? Picture { get; set => Change(ref field, value); }

    /// <summary>Particles add their light to what is behind them.</summary>
    [Authored] public bool Additive { get; set => Change(ref field, value); }

    [Authored] public bool PlayOnEnable { get; set; } = true;

    /// <summary>The seconds for which it emits, or after which it begins again.</summary>
    [Authored] public float Duration { get; set; } = 1;

    [Authored] public bool Loop { get; set; }

    /// <summary>Whether it starts as if it had been playing for a particle's lifetime.</summary>
    [Authored] public bool WarmUp { get; set; }

    /// <summary>How many come at once, at each beginning.</summary>
    [Authored] public int Burst { get; set; }

    /// <summary>How many come in a second.</summary>
    [Authored] public float Rate { get; set; }

    /// <summary>The most particles that live at a time.</summary>
    [Authored] public int Capacity { get; set; } = 128;

    /// <summary>Particles stay behind when the object moves.</summary>
    [Authored] public bool LeavesTrail { get; set; }

    [Authored] public Spread Lifetime { get; set; } = 1;
    [Authored] public Spread Direction { get; set; } = new(0, 360);
    [Authored] public Spread Speed { get; set; }
    [Authored] public Spread Size { get; set; } = 32;
    [Authored] public Spread Angle { get; set; }
    [Authored] public Spread Spin { get; set; }
    [Authored] public Vector2 Gravity { get; set; }

    /// <summary>How quickly they slow down: at 1, to about a third in a second.</summary>
    [Authored] public float Drag { get; set; }

    /// <summary>Each particle is tinted with one of them.</summary>
    [Authored] public Color[] Colors { get; set; } = [];

    /// <summary>A factor, from birth at 0 to death at 1.</summary>
    [Authored] public Curve? SizeOverLife { get; set; }

    /// <inheritdoc cref="SizeOverLife"/>
    [Authored] public Curve? AlphaOverLife { get; set; }

    public bool IsEmitting { get; private set; }

    /// <summary>True until the last particle has gone.</summary>
    public bool IsPlaying => IsEmitting || Count > 0;

    public int Count { get; private set; }

    protected internal override Rect Bounds => _reach;

    /// <summary>Does nothing to an emitter that is emitting already, or not running.</summary>
    public void Play(bool withChildren = true) => ForEach(Owner, withChildren, static emitter => emitter.Begin());

    /// <summary>Ends the emission. The particles that are out live on.</summary>
    public void Stop(bool withChildren = true) => ForEach(Owner, withChildren, static emitter => emitter.IsEmitting = false);

    /// <summary>Stops, and takes away those that are out.</summary>
    public void Clear(bool withChildren = true) => ForEach(Owner, withChildren, static emitter => emitter.End());

    protected override void OnEnabled()
    {
        if (PlayOnEnable)
            Begin();
    }

    protected override void OnDisabled() => End();

    protected override void OnLateFrame()
    {
        if (!IsPlaying || Time.Delta == 0)
            return;

        if (LeavesTrail)
            StayBehind();
        Advance(Time.Delta);

        // Particles may also drift into view.
        if (_reach.Transformed(Transform.LocalToWorld).Overlaps(new Rect(Vector2.Zero, Runtime.Host.ScreenSize)))
            Invalidate();
        else
            InvalidateIfSeen();
    }

    protected internal override void Draw(Painter painter)
    {
        if (Picture is null)
            return;

        var rect = Transform.Rect;
        var unit = 1 / Math.Max(Picture.Size.X, Picture.Size.Y);
        var centered = Matrix3x2.CreateTranslation(-Picture.Bounds.Center);
        foreach (ref readonly var particle in _particles.AsSpan(0, Count))
        {
            var life = particle.Age / particle.Life;
            var placement = centered
                * Matrix3x2.CreateScale(unit * particle.Size * (SizeOverLife?.Evaluate(life) ?? 1))
                * Matrix3x2.CreateRotation(float.DegreesToRadians(-particle.Angle))
                * Matrix3x2.CreateTranslation(particle.Position.X - rect.X, rect.Max.Y - particle.Position.Y);
            var tint = Color * particle.Color * Color.White.WithAlpha(AlphaOverLife?.Evaluate(life) ?? 1);
            painter.DrawSprite(Picture, unit * Size.Max, placement, tint, Additive);
        }
    }

    private void ForEach(SceneObject subject, bool withChildren, Action<ParticleEmitter> act)
    {
        if (!withChildren)
        {
            act(this);
            return;
        }

        foreach (var component in subject.Components)
        {
            if (component is ParticleEmitter emitter)
                act(emitter);
        }
        foreach (var child in subject.ChildSpan)
            ForEach(child, withChildren, act);
    }

    private void Begin()
    {
        if (IsEmitting || !IsRunning)
            return;

        Array.Resize(ref _particles, Math.Max(Capacity, Count));

        // They come with the next step, when whoever started it has had the chance to put it in its place.
        (IsEmitting, _elapsed, _owed) = (true, 0, Burst);
        for (var left = WarmUp ? Lifetime.Max : 0; left > 0; left -= WarmUpStep)
            Advance(WarmUpStep);
        _lastPlace = default;
    }

    private void End()
    {
        (IsEmitting, Count) = (false, 0);
        Invalidate();
    }

    private void StayBehind()
    {
        var place = Transform.LocalToWorld;
        if (_lastPlace != default && _lastPlace != place && Matrix3x2.Invert(place, out var toLocal))
        {
            var shift = _lastPlace * toLocal;
            foreach (ref var particle in _particles.AsSpan(0, Count))
                (particle.Position, particle.Velocity) =
                    (Vector2.Transform(particle.Position, shift), Vector2.TransformNormal(particle.Velocity, shift));
        }
        _lastPlace = place;
    }

    private void Advance(float seconds)
    {
        var firstNew = Count;
        if (IsEmitting)
            Emit(seconds);

        var (kept, slowing) = (0, MathF.Exp(-Drag * seconds));
        _reach = default;
        for (var index = 0; index < Count; index++)
        {
            if (index == firstNew && seconds > LongestFirstStep)
                (seconds, slowing) = (LongestFirstStep, MathF.Exp(-Drag * LongestFirstStep));

            ref var particle = ref _particles[index];
            if ((particle.Age += seconds) >= particle.Life)
                continue;

            particle.Velocity = (particle.Velocity + Gravity * seconds) * slowing;
            particle.Position += particle.Velocity * seconds;
            particle.Angle += particle.Spin * seconds;
            var growth = Math.Max(1, SizeOverLife?.Evaluate(particle.Age / particle.Life) ?? 1);
            var covered = new Rect(particle.Position, Vector2.Zero).Inflate(particle.Size * growth);
            _reach = kept == 0 ? covered : _reach.Union(covered);
            _particles[kept++] = particle;
        }
        Count = kept;
    }

    private void Emit(float seconds)
    {
        _owed += Rate * (Loop ? seconds : Math.Clamp(Duration - _elapsed, 0, seconds));
        var due = (int)_owed.Within(0, _particles.Length - Count);
        _owed = (_owed % 1).Within(0);
        for (var rect = Transform.Rect; due > 0; due--)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Direction.Roll()));
            var position = rect.Min + rect.Size * new Vector2(Dice.Range(0f, 1), Dice.Range(0f, 1));
            var color = Colors.Length > 0 ? Dice.Pick(Colors) : Color.White;
            _particles[Count++] = new Particle(position, new Vector2(cos, sin) * Speed.Roll(), Size.Roll(), Angle.Roll(),
                Spin.Roll(), 0, Lifetime.Roll(), color);
        }

        if ((_elapsed += seconds) < Duration)
            return;

        (IsEmitting, _elapsed) = (Loop, _elapsed - Duration);
        _owed += Burst;
    }
}
