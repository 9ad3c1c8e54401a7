namespace Game.Online.GameServer.Tutorial;

/// <summary>An attribute that gives a class the key by which the server's records name it.</summary>
public interface ITutorialTypeKey
{
    string Key { get; }
}

/// <summary>Makes a <see cref="TutorialCommand"/> the class of the records whose "command" is this key.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RegisterTutorialCommand(string commandKey) : Attribute, ITutorialTypeKey
{
    public string Key => commandKey;
}

/// <summary>Makes a <see cref="TutorialCondition"/> the class of the records whose "event" is this key.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RegisterTutorialCondition(string conditionKey) : Attribute, ITutorialTypeKey
{
    public string Key => conditionKey;
}
