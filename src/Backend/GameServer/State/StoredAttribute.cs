namespace Backend.GameServer.State;

/// <summary>Makes a class the state of a feature, kept in the player's save under a name that must never change.</summary>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class StoredAttribute(string name) : Attribute
{
    public string Name => name;
}
