using Game.Online.Resources;
using Tickwork;

namespace Game.Idle;

/// <summary>A definition that is itself the simulation's static data of kind <typeparamref name="T"/>.</summary>
public abstract class AbstractIdleResource<T> : Resource, IStaticData, ISavedDataProvider where T : class, IStaticData
{
    public string TickworkId => full_resource_symbol;

    public bool isContentSpecific => true;

    string IStaticData.id => TickworkId;

    /// <summary>None: what the player has is kept in the server's objects.</summary>
    public ISavedData? CreateSavedData(string savedId, ISerializer serializer) => null;

    public override void AfterUpdate()
    {
        TickworkService.Current.DataManager.AddData((T)(IStaticData)this);
        base.AfterUpdate();
    }
}
