namespace Game.Framework;

/// <summary>What a model calls to tell a view of a change.</summary>
public delegate void BindMethod();

/// <summary>A model that views can follow through a <see cref="Ui.Binding"/>.</summary>
public interface IBindable
{
    event BindMethod? OnUpdate;

    event BindMethod? OnDelete;
}
