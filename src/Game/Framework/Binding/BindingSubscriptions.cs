namespace Game.Framework;

/// <summary>Lets <see cref="Subscriptions"/> follow a model, such as a server object.</summary>
public static class BindingSubscriptions
{
    /// <summary>Calls <paramref name="onUpdated"/> now, and after every update of the model.</summary>
    public static void Bind(
        this Subscriptions subscriptions, IBindable? model, BindMethod onUpdated, BindMethod? onDeleted = null)
    {
        subscriptions.BindWithoutUpdate(model, onUpdated, onDeleted);
        if (model is not null)
            onUpdated();
    }

    /// <summary>Calls <paramref name="onUpdated"/> after every update of the model.</summary>
    public static void BindWithoutUpdate(
        this Subscriptions subscriptions, IBindable? model, BindMethod? onUpdated, BindMethod? onDeleted = null)
    {
        model?.OnUpdate += onUpdated;
        model?.OnDelete += onDeleted;
        subscriptions.Add(() =>
        {
            model?.OnUpdate -= onUpdated;
            model?.OnDelete -= onDeleted;
        });
    }
}
