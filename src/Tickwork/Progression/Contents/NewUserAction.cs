namespace Tickwork;

/// <summary>Greets a player who has never played: from here on they are not new.</summary>
public class NewUserAction : IAction
{
    public virtual Type[] dispatchAs { get; } = [typeof(NewUserAction)];
    public virtual IUserSavedData userSavedData { get; protected set; } = null!;

    public virtual void Load(IUserSavedData userSavedData) => this.userSavedData = userSavedData;

    public virtual void Do() => userSavedData.isNew = false;

    public virtual void OnReturnToPool() => userSavedData = null!;
}
