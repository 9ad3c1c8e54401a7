/*
 * Points the user's record at a content by writing its id, without granting or starting anything.
 * Load must supply the record and the id before Do, and OnReturnToPool clears both.
 */
namespace Tickwork;

/// <summary>Names the content that the player's content-specific records are taken from.</summary>
public class SetContentAction : IAction
{
    public virtual Type[] dispatchAs { get; } = [typeof(SetContentAction)];
    public virtual IUserSavedData userSavedData { get; protected set; } = null!;
    public virtual string contentId { get; protected set; } = null!;

    public virtual void Load(IUserSavedData userSavedData, string contentId) =>
        (this.userSavedData, this.contentId) = (userSavedData, contentId);

    public virtual void Do() => userSavedData.contentId = contentId;

    public virtual void OnReturnToPool() => (userSavedData, contentId) = (null!, null!);
}
