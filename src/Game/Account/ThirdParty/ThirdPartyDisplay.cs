using Game.Online.Platform.Auth;

namespace Game.Account;

/// <summary>One provider on the account screen: a button to link it, or the sign that it is linked.</summary>
public sealed class ThirdPartyDisplay : Component
{
    [Authored] public AuthThirdParty authType;
    [Authored(Required = true)] public SceneObject linkedRoot = null!, buttonRoot = null!;
    [Authored(Required = true)] public Button button = null!;

    private IThirdPartyLogin? _thirdParty;
    private Action? _onRefresh;

    public bool IsShown => linkedRoot.ActiveSelf || buttonRoot.ActiveSelf;

    /// <param name="onRefresh">Runs after a successful sign-in or link.</param>
    public void Initialize(Action onRefresh) => _onRefresh = onRefresh;

    public IThirdPartyLogin GetThirdParty() => _thirdParty ??= ThirdPartyLogin.Create(authType);

    public void Populate(Online.Platform.Auth.User user)
    {
        var (isAvailable, isLinked) = (GetThirdParty().IsAvailable, user.HasThirdPartyAssociation(authType));
        linkedRoot.ActiveSelf = isAvailable && isLinked;
        buttonRoot.ActiveSelf = isAvailable && !isLinked;
    }

    public void OnSigninClick() => ThirdPartyFlow.Login(GetThirdParty(), _onRefresh);

    protected override void OnCreated() => button.Clicked.Add(OnSigninClick);
}
