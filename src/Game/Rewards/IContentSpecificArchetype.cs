namespace Game.Rewards;

/// <summary>A definition that belongs to one operation.</summary>
public interface IContentSpecificArchetype
{
    long GetContentArchetypeId();
}
