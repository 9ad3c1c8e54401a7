using Game.Online.Platform.Auth;
using Game.Ui;

namespace Game.Social;

/// <summary>Stand-in: the support desk. No scene has one yet.</summary>
public sealed class HelpshiftService : SceneLoadedServiceResolver<HelpshiftService>
{
    public void Initialize(User user) { }

    public void ShowFaqs() { }

    /// <summary>On while an answer is unread.</summary>
    public NotificationAtom Notification { get; } = new();
}
