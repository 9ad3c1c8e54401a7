namespace Game.Serialization;

/// <summary>An object that wants to know when a stream removes it from its owner.</summary>
public interface IDeletable
{
    void AfterDelete();
}

/// <summary>Hears of every object that a delete stream removes.</summary>
public interface IDeleteListener
{
    void OnDeleted(object deletedObject);
}
