using Game.Ui;

namespace Game.Live;

/// <summary>Asks a player who has never been asked for the name that the leaderboards show.</summary>
public static class PlayerNamePrompt
{
    public const int PLAYER_NAME_CHARACTER_LIMIT = Account.User.MaxNameLength;

    /// <param name="next">Runs when the player has given a name or declined to, without waiting for the server.</param>
    public static void AskOnce(Action next)
    {
        if (Account.Character.GetFirst() is not { playerNameNotifyOnce: false } character)
        {
            next();
            return;
        }

        InputPopupPanel.Build()
            .TTitle("PlayerNameInfoTitle")
            .Message(() => ActiveEventService.Current.GetState() == EventState.MainPhase
                ? LanguageManager.Get("PlayerNamePopupMessage")
                : null)
            .TConfirmText("Okay")
            .TCancelText("Cancel")
            .TPlaceholderText("PlayerNamePlaceholder")
            .InputCharacterLimit(PLAYER_NAME_CHARACTER_LIMIT)
            .OnInputChanged(Filter)
            .OnConfirm(Confirm)
            .OnCancel(Decline)
            .Open();

        // The rule for names stays while the player types on. Any other message was about a name that is no longer there.
        static void Filter(InputField field)
        {
            var (isBroken, rule) = (Account.User.FilterName(field), LanguageManager.Get("PlayerNameSigns"));
            var message = UIMgr.Current.FindPanelIfExists<InputPopupPanel>()?.inputMessageTxt;
            if (isBroken || message?.Value != rule)
                message?.Value = isBroken ? rule : "";
        }

        void Confirm(InputPopupPanel popup)
        {
            var name = popup.inputFld.Value.Trim();
            popup.shouldClose = Account.User.ValidatePlayerName(name, out var errorCode);
            if (!popup.shouldClose)
            {
                popup.inputMessageTxt.Value = $"{LanguageManager.Get("PlayerNameUpdateError")} ({errorCode})";
                return;
            }

            Account.User.SetPlayerName(name)
                .OnSuccess(_ => character.playerNameNotifyOnce = true)
                .OnError(_ => character.playerName = "")
                .Send();
            character.playerName = name;
            next();
        }

        void Decline()
        {
            character.playerNameNotifyOnce = true;
            next();
        }
    }
}
