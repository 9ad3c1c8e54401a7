namespace Tickwork;

/// <summary>A state that allows nothing and has no timer, for the four real ones to differ from.</summary>
public abstract class GeneratorState : IGeneratorState
{
    public virtual bool canBuy => false;
    public virtual bool canIncrementGeneratorUnit => false;
    public virtual bool canCollect => false;
    public virtual bool canAutomate => false;
    public abstract float progress { get; }

    public virtual void Enter(IGeneratorState? previousState) { }
    public virtual void Exit(IGeneratorState? nextState) { }
    public virtual void RefreshTimer() { }
}
