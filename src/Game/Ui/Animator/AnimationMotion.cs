namespace Game.Ui;

/// <summary>What a state of a <see cref="UIAnimator"/> does when its time is up.</summary>
public enum AnimationMotion { ONCE, PING_PONG, LOOP }
