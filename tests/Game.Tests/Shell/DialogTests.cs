using Engine;
using Engine.Authoring;
using Engine.Hosting;
using Engine.Interaction;
using Engine.Widgets;
using Game.Audio;
using Game.Framework;
using Game.Tests.Ui;
using Game.Ui;

namespace Game.Tests.Shell;

/// <summary>The shared dialogs and the spinner, used with the pointer and the keys.</summary>
public sealed class DialogTests : PanelGame
{
    private readonly List<string> _heard = [];

    private string Heard => string.Join(' ', _heard);

    [Theory]
    [InlineData("Yes", "No", false, true, true)]
    [InlineData("Yes", "No", true, true, false)]
    [InlineData("", "No", false, false, true)]
    [InlineData("", "", false, false, false)]
    public void A_question_shows_the_buttons_asked_for_and_the_back_key_always_cancels(
        string yes, string no, bool big, bool showsYes, bool showsNo)
    {
        Question().ConfirmText(yes).CancelText(no).UseBigConfirm(big).Open();
        var popup = AwaitPanel<ConfirmationPopupPanel>();
        Assert.Equal((showsYes, showsNo), (popup.normalConfirm.confirmBtn.IsRunning, popup.normalConfirm.cancelBtn.IsRunning));

        Host.Tap(Key.Escape);
        Assert.Equal(("no", false), (Heard, popup.IsOpen));
    }

    [Fact]
    public void An_answer_may_ask_the_next_question_and_the_keyboard_reaches_both_buttons()
    {
        ConfirmationPopupPanel.Build().OnConfirm(() => Question().Open()).Open();
        AwaitPanel<ConfirmationPopupPanel>();
        Host.Tap(Key.Enter);
        AwaitPanel<ConfirmationPopupPanel>();
        Host.Tap(Key.Left);
        Host.Tap(Key.Enter);

        Assert.Equal("no", Heard);
    }

    /// <summary>After the longer lock, the sign of waiting has taken the focus away.</summary>
    [Theory]
    [InlineData(0.2)]
    [InlineData(1)]
    public void After_a_lock_the_keyboard_is_still_at_the_button_that_the_player_had_chosen(double seconds)
    {
        var waitingSign = Panels.LoadPanel(typeof(LoadingSpinnerPanel));
        Host.RunUntil(() => waitingSign.IsLoaded);
        Question().Open();
        AwaitPanel<ConfirmationPopupPanel>();
        Host.Tap(Key.Left);
        using (Panels.MakeLockScope(this))
            Host.Run(seconds);
        Host.Tap(Key.Enter);

        Assert.Equal("no", Heard);
    }

    [Fact]
    public void A_refused_input_stays_and_the_next_request_starts_clean()
    {
        InputPopupPanel.Build().InputCharacterLimit(6)
            .OnConfirmValidate(field => _heard.Add(field.Value))
            .OnConfirm(asked => (asked.shouldClose, asked.inputMessageTxt.Value) = (false, "Taken. By me."))
            .Open();
        var popup = AwaitPanel<InputPopupPanel>();
        Host.Type("Varrow the Great");
        Host.Tap(Key.Enter);
        Assert.Equal(("Varrow", true, Conditions.Invalid), (Heard, popup.IsOpen, popup.inputFld.Marks));
        Assert.True(popup.inputFld.HasFocus);

        Host.Click(popup.normalConfirm.cancelBtn.Owner);
        InputPopupPanel.Build().OnInputChanged(_ => _heard.Add("changed")).Open();
        AwaitPanel<InputPopupPanel>();
        Assert.Equal(("Varrow", "", ""), (Heard, popup.inputFld.Value, popup.inputMessageTxt.Value));
        Host.Tap(Key.Enter);
        Assert.False(popup.IsOpen);
    }

    [Theory]
    [InlineData(false, true, "confirm")]
    [InlineData(true, true, "cancel")]
    [InlineData(true, false, "confirm")]
    public void The_latest_error_is_answered_first_also_under_a_lock(bool bySecondButton, bool canCancel, string answer)
    {
        Panels.IsUILocked = true;
        ServiceManager.Resolve<ErrorLogger>().DoStandardError("First", "", Note("first"), Note("first"), unlockUI: false);
        ErrorPanel.instance.OnError("Second", "", "Update", Note("confirm"), canCancel ? Note("cancel") : null);
        var error = AwaitPanel<ErrorPanel>();
        Host.Click((bySecondButton ? error.CloseButton : error.ExitButton).Owner);

        Assert.Equal((answer, true, "First"), (Heard, error.IsOpen, error.Title.Value));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_error_with_an_action_comes_back_as_it_was_after_harmless_ones_have_replaced_it(bool hasButtons)
    {
        var error = ErrorPanel.instance;
        error.OnError("Out of step", "", Note("restart"), null);
        if (!hasButtons)
            error.HideButtons();
        error.OnError("Harmless", "", null, null);
        error.OnError("Harmless too", "", null, null);

        Host.Click(AwaitPanel<ErrorPanel>().ExitButton.Owner);
        Assert.Equal(("Out of step", ""), (AwaitPanel<ErrorPanel>().Title.Value, Heard));

        Host.Tap(Key.Escape);
        Assert.Equal(hasButtons ? ("restart", false) : ("", true), (Heard, error.IsOpen));
    }

    [Fact]
    public void An_error_without_buttons_cannot_be_passed_and_the_next_has_its_button_again()
    {
        Question().Open();
        var below = AwaitPanel<ConfirmationPopupPanel>();
        ErrorPanel.instance.OnError("Too old", "", null, null);
        ErrorPanel.instance.HideButtons();
        var error = AwaitPanel<ErrorPanel>();
        Host.Tap(Key.Escape);
        Assert.True(error.IsOpen && below is { IsOpen: true, canvasGroup.Interactable: false });

        error.OnError("Another", "", Note("okay"), null);
        Host.Tap(Key.Escape);
        Assert.Equal(("okay", true), (Heard, below.canvasGroup.Interactable));
    }

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(3440, 1440)]
    [InlineData(3840, 2160)]
    public void The_longest_message_leaves_the_dialog_on_the_screen(int width, int height)
    {
        Host.Resize(new(width, height));
        var message = string.Concat(Enumerable.Repeat("Lampenanzünder und Gilde ", 50));
        ErrorPanel.instance.OnError("Fehler", message, "Mehr", null, null);
        var error = AwaitPanel<ErrorPanel>();

        var screen = new Rect(0, 0, width, height);
        Assert.True(screen.Contains(error.Owner.Find("Body/Card/Behind/Visitor")!.Transform.WorldRect.Max));
        Assert.True(screen.Contains(error.CloseButton.Transform.WorldRect.Min));
        Assert.True(Navigation.IsReachable(error.ExitButton.Owner));
    }

    [Fact]
    public void The_music_steps_back_for_a_dialog_and_returns_even_if_that_is_destroyed_while_open()
    {
        var audio = Runtime.Assets.Load<Template>("audio/manager").Instantiate().GetInChildren<AudioManager>()!;
        var songs = Runtime.Assets.Load<MixerVolumeParameter>("audio/levels/songs");
        Host.Run(1);
        var level = audio.audioGroupManager.FindParameter(songs.exposedParameter)!;
        var usual = level.targetValue;

        Question().Open();
        var popup = AwaitPanel<ConfirmationPopupPanel>();
        Assert.True(level.targetValue < usual);
        popup.Owner.DestroyNow();
        Assert.Equal(usual, level.targetValue);
    }

    [Fact]
    public void The_spinner_shows_only_for_a_lock_that_lasts()
    {
        var loading = Panels.LoadPanel(typeof(LoadingSpinnerPanel));
        Host.RunUntil(() => loading.IsLoaded);
        Panels.OnPanelEntered += _ => _heard.Add("in");
        Panels.OnPanelExited += _ => _heard.Add("out");

        foreach (var seconds in new[] { 0.2, 0.2, 1 })
        {
            using var held = Panels.MakeLockScope(this);
            Host.Run(seconds);
            _heard.Add("release");
        }

        Assert.Equal("release release in release out", Heard);
    }

    private Action Note(string word) => () => _heard.Add(word);

    private ConfirmationPopupPanel.Builder Question() =>
        ConfirmationPopupPanel.Build().OnConfirm(Note("yes")).OnCancel(Note("no"));
}
