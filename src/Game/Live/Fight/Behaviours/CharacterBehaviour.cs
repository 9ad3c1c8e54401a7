namespace Game.Live;

/// <summary>The authored settings of one <see cref="CharacterBehaviour"/>.</summary>
public abstract class BehaviourConfig;

/// <summary>One thing that an enemy does. It is made once for a pooled enemy, and initialised again at every spawn.</summary>
public abstract class CharacterBehaviour
{
    public event Action? OnBehaviourCompleted;

    /// <summary>Whether its enemy evaluates it in each frame.</summary>
    public bool enabled { get; private set; }

    public void Enable() => enabled = true;

    public void Disable() => enabled = false;

    /// <summary>Forgets the last spawn. A configuration of another type leaves the settings as they are.</summary>
    public abstract void Initialize(BehaviourConfig config, Enemy enemy);

    /// <summary>Ends the subscriptions of this spawn.</summary>
    public virtual void Cleanup(Enemy enemy) => OnBehaviourCompleted = null;

    public abstract void EvaluateBehaviour(Enemy enemy);

    protected void RaiseCompleted() => OnBehaviourCompleted?.Invoke();

    protected void Finish()
    {
        Disable();
        RaiseCompleted();
    }

    protected void DisableIfDead(Enemy enemy)
    {
        if (enemy.IsDead)
            Disable();
    }
}
