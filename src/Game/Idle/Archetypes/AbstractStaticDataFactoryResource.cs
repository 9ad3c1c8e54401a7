using Game.Online.Resources;
using Tickwork;

namespace Game.Idle;

/// <summary>A definition from which the simulation's static data of kind <typeparamref name="T"/> is made.</summary>
public abstract class AbstractStaticDataFactoryResource<T> : Resource where T : class, IStaticData
{
    public string TickworkId => full_resource_symbol;

    public abstract T? CreateData();

    public override void AfterUpdate()
    {
        if (CreateData() is { } data)
            TickworkService.Current.DataManager.AddData(data);
        base.AfterUpdate();
    }
}
