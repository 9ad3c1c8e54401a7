using Game.Ui;

namespace Game.Account;

// What the three forms share. A mistake is told in a popup, and stays marked at its field, which gets the focus back.
public sealed partial class AccountSettingsPanel
{
    /// <summary>The backend's minimum. Asked here too, so that a reset does not fail only after its code is typed.</summary>
    private const int ShortestPassword = 8;

    private static FormField NextField(FormField[] form) => Array.Find(form, field => field.Value is "") ?? form[0];

    /// <summary>Enter goes on to a later field that is still empty, and otherwise sends the form.</summary>
    private void WireForm(Button sendButton, Action send, params FormField[] form)
    {
        sendButton.Clicked.Add(send);
        foreach (var (index, field) in form.Index())
        {
            field.input.Submitted.Add(_ =>
            {
                if (form.Skip(index + 1).FirstOrDefault(later => later.Value is "") is { } next)
                    Focus(next.input);
                else
                    send();
            });
        }
    }

    private bool IsComplete(FormField[] form, ConfirmationPopupPanel.Builder popup)
    {
        var missing = Array.FindAll(form, field => field.Value is "");
        if (missing is [])
            return true;

        Refuse(
            popup.TTitle("IncompleteFormTitle").TMessage("IncompleteFormMessage"), LanguageManager.Get("FieldEmpty"), missing);
        return false;
    }

    private bool IsNewPasswordSound(FormField password, FormField confirmation)
    {
        if (password.Value.Length < ShortestPassword)
        {
            Mark(LanguageManager.Get("FieldPasswordShort", ShortestPassword), password).Invoke();
            return false;
        }

        if (password.Value == confirmation.Value)
            return true;

        var popup = Notice().TCancelText("Cancel").TTitle("InvalidPasswordTitle").TMessage("InvalidPasswordMessage");
        Refuse(popup, LanguageManager.Get("FieldPasswordsDiffer"), confirmation);
        return false;
    }

    private void Refuse(ConfirmationPopupPanel.Builder popup, string problem, params FormField[] fields)
    {
        var goBack = Mark(problem, fields);
        popup.OnConfirm(goBack).OnCancel(goBack).Open();
    }

    private void ShowError(string message, string problem, FormField field)
    {
        var goBack = Mark(problem, field);
        ServiceManager.Resolve<ErrorLogger>()
            .DoStandardError(LanguageManager.Get("Error"), message, goBack, goBack, unlockUI: false);
    }

    /// <returns>What gives the focus to the first of the fields.</returns>
    private Action Mark(string problem, params FormField[] fields)
    {
        foreach (var field in fields)
            field.ShowProblem(problem);
        _focus = null;
        return () => Focus(fields[0].input);
    }
}
