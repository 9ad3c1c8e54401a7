/*
 * Makes a content the player's current one and, on its first entry, pays out its starting
 * currencies. Load hands over the content, Do writes its id to the user's record and stops there
 * if the content has started, and OnReturnToPool drops the reference.
 */
namespace Tickwork;

/// <summary>Enters a content, with its starting currencies the first time. The managers start afresh on hearing it.</summary>
public class BeginContentAction(ICurrencyManager currencyManager, ISavedDataManager savedDataManager) : IAction
{
    public virtual Type[] dispatchAs { get; } = [typeof(BeginContentAction)];
    public virtual IContent content { get; protected set; } = null!;

    public virtual void Load(IContent content) => this.content = content;

    public virtual void Do()
    {
        savedDataManager.userSavedData.contentId = content.contentData.id;
        if (content.contentSavedData.hasStarted)
            return;

        GrantStartingCurrencies();
        // Marks the content as started after the grant; without this a second entry would add the
        // amounts again.
        content.contentSavedData.BeginContent();
    }

    public virtual void OnReturnToPool() => content = null!;

    protected virtual void GrantStartingCurrencies()
    {
        foreach (var (currencyId, amount) in content.contentData.startingCurrencyAmounts)
            currencyManager.AddCurrencyAmount(currencyId, amount);
    }
}
