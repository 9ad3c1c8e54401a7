using Game.Online.GameServer;

namespace Game.Account;

// The name that other players see.
public sealed partial class AccountSettingsPanel
{
    [Authored(Required = true)] public InputField playerNameInput = null!;
    [Authored(Required = true)] public Text playerNameMessageText = null!;
    [Authored(Required = true)] public Button playerNameSaveButton = null!, playerNameInfoButton = null!;
    [Authored] public Color acceptedColor, refusedColor;

    private string _inputName = "";

    public void OnPlayerNameInputChanged()
    {
        // The rule for names stays while the player types on. Any other verdict was about a name that is no longer there.
        var rule = LanguageManager.Get("PlayerNameSigns");
        playerNameInput.Marks = Conditions.None;
        if (User.FilterName(playerNameInput))
            ShowNameVerdict(rule, isAccepted: false);
        else if (playerNameMessageText.Value != rule)
            playerNameMessageText.Owner.ActiveSelf = false;
    }

    public void OnUpdatePlayerName()
    {
        _inputName = playerNameInput.Value.Trim();
        User.TryUpdatePlayerName(_inputName, HandlePlayerNameSuccess, HandlePlayerNameError);
    }

    private void WireName()
    {
        playerNameInput.CharacterLimit = User.MaxNameLength;
        playerNameInput.Changed.Add(_ => OnPlayerNameInputChanged());
        playerNameInput.Submitted.Add(_ => OnUpdatePlayerName());
        playerNameSaveButton.Clicked.Add(OnUpdatePlayerName);
        playerNameInfoButton.Clicked.Add(() =>
            Notice().TTitle("PlayerNameInfoTitle").TMessage("PlayerNameInfoMessage").Open());
    }

    private void ShowPlayerName()
    {
        playerNameInput.Value = Character.GetFirst()?.playerName;
        playerNameInput.Marks = Conditions.None;
        playerNameMessageText.Owner.ActiveSelf = false;
    }

    private void HandlePlayerNameSuccess(Response response)
    {
        if (Character.GetFirst() is { } character)
        {
            character.playerName = _inputName;
            character.playerNameNotifyOnce = true;
        }
        ShowNameVerdict(LanguageManager.Get("PlayerNameUpdateSuccess"), isAccepted: true);
    }

    private void HandlePlayerNameError(Response? response, int errorCode)
    {
        if (response is { NeedsRestart: true })
        {
            ErrorLogger.HandleError(response);
            return;
        }

        var reason = errorCode switch
        {
            User.EmptyNameError => "unknown",
            User.RequestError => "server",
            _ => FormattableString.Invariant($"{errorCode}"),
        };
        ShowNameVerdict($"{LanguageManager.Get("PlayerNameUpdateError")} ( {reason} )", isAccepted: false);
    }

    private void ShowNameVerdict(string message, bool isAccepted)
    {
        playerNameMessageText.Value = message;
        playerNameMessageText.Color = isAccepted ? acceptedColor : refusedColor;
        playerNameMessageText.Owner.ActiveSelf = true;
        playerNameInput.Marks = isAccepted ? Conditions.None : Conditions.Invalid;
    }
}
