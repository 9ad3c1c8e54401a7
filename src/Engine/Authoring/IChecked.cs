namespace Engine.Authoring;

/// <summary>A component whose authored members can only be judged together, or against the objects around it.</summary>
public interface IChecked
{
    /// <summary>Called on a template once all of it is built. What it throws is an error at the component's line.</summary>
    void Check();
}
