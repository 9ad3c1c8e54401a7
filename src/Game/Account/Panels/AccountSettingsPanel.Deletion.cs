using Game.Online.GameServer;
using Game.Ui;

namespace Game.Account;

// Deleting the personal information, or the whole account. Either needs a typed word, and ends in a restart.
public sealed partial class AccountSettingsPanel
{
    private const string ConfirmationWord = "DELETE";

    [Authored(Required = true)] public SceneObject deleteAccountContainer = null!, confirmDeleteContainer = null!;
    [Authored(Required = true)] public Button deletePersonalButton = null!, deleteAllButton = null!;
    [Authored(Required = true)] public Button confirmDeleteButton = null!;
    [Authored(Required = true)] public InputField confirmDeleteInput = null!;
    [Authored(Required = true)] public Text deleteErrorText = null!;

    /// <summary>Says once more what will be lost.</summary>
    [Authored(Required = true)] public Text deleteWarningText = null!;

    public void OpenConfirmDeletePanel(bool deleteAll)
    {
        ShowOnly(confirmDeleteContainer);
        deleteWarningText.Value = LanguageManager.Get(deleteAll ? "DeleteAllText" : "DeletePersonalText");
        confirmDeleteButton.Clicked.Clear();
        confirmDeleteButton.Clicked.Add(deleteAll ? DeleteAllAccount : DeletePersonalInformation);
        confirmDeleteInput.Value = "";
        ShowDeleteError(false);
        Focus(confirmDeleteInput);
    }

    public void DeleteAllAccount() => DeleteIfConfirmed("user/delete_account", () =>
    {
        Log.Info("User account deleted. Restarting.");
        AccountChange.ForgetDeletedAccount();
        AnnounceRestart(Notice().TTitle("DeleteAllRestartTitle").TMessage("DeleteAllRestartMessage"));
    });

    public void DeletePersonalInformation() => DeleteIfConfirmed("user/delete_kelvane_account", () =>
    {
        Log.Info("User information deleted. Restarting.");
        AnnounceRestart(Notice().TTitle("DeletePersonalRestartTitle").TMessage("DeletePersonalRestartMessage"));
    });

    /// <summary>The back key restarts too: what is on the screen no longer exists.</summary>
    private static void AnnounceRestart(ConfirmationPopupPanel.Builder popup) =>
        popup.TConfirmText("Reset").OnConfirm(AccountChange.Restart).OnCancel(AccountChange.Restart).Open();

    private void WireDeletion()
    {
        deletePersonalButton.Clicked.Add(() => OpenConfirmDeletePanel(deleteAll: false));
        deleteAllButton.Clicked.Add(() => OpenConfirmDeletePanel(deleteAll: true));
        confirmDeleteInput.Submitted.Add(_ => confirmDeleteButton.Clicked.Raise());
        confirmDeleteInput.Changed.Add(_ => ShowDeleteError(false));
    }

    private void DeleteIfConfirmed(string path, Action onDeleted)
    {
        var isConfirmed = confirmDeleteInput.Value == ConfirmationWord;
        confirmDeleteInput.Value = "";
        ShowDeleteError(!isConfirmed);
        Focus(isConfirmed ? null : confirmDeleteInput);
        if (isConfirmed)
            AccountChange.Send(NetMsg.Delete(path), onDeleted);
    }

    private void ShowDeleteError(bool isShown)
    {
        deleteErrorText.Owner.ActiveSelf = isShown;
        confirmDeleteInput.Marks = isShown ? Conditions.Invalid : Conditions.None;
    }
}
