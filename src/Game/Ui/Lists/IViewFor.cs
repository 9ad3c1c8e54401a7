namespace Game.Ui;

/// <summary>A component that shows one item, and may be given another.</summary>
public interface IViewFor<in T>
{
    void Set(T value);
}
