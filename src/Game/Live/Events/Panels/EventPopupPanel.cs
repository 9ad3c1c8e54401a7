using Game.Ui;

namespace Game.Live;

/// <summary>A message about a live event: <c>EventPopupPanel.Build().TSubtitle(…).TMessage(…).Open()</c>.</summary>
public sealed class EventPopupPanel : EventPanel
{
    [Authored(Required = true)] public SimpleTimerDisplay timer = null!;
    [Authored(Required = true)] public Text messageTxt = null!;
    [Authored(Required = true)] public Text titleText = null!;
    [Authored(Required = true)] public Text subtitleText = null!;

    private Builder _request = new();

    protected override Selectable? FirstFocus => closeButtons.FirstOrDefault();

    public static Builder Build() => new();

    /// <summary>Tells of an event that has not begun yet.</summary>
    public static void ShowAnnounce(ActiveEventService service) => Build()
        .ExclusiveState(EventState.AnnouncePhase)
        .TTimeFormat("EventStartsIn")
        .Message(service.EventOverride?.announce)
        .ShowNameInTitle()
        .Open();

    public override void OnStandaloneRun()
    {
        base.OnStandaloneRun();
        _request = Build().TSubtitle("EventOverHeader").TMessage("EventOverMessage");
    }

    protected override void OnOpen()
    {
        if (_request.OnlyInState is { } state && state != EventService.GetState())
        {
            Close();
            return;
        }

        base.OnOpen();
        var name = EventOverride?.name ?? "";
        titleText.Value = _request.HasNameInTitle ? name : _request.Heading;
        subtitleText.Value = _request.HasNameInTitle ? _request.Heading : name;
        messageTxt.Value = _request.Body;
        timer.Owner.ActiveSelf = _request.TimeFormat is not null;
        if (_request.TimeFormat is { } format && EventService.RunningEvent is { } running)
            timer.Set(running.endTime.IntoTimestamp(), Close, format);
    }

    /// <summary>The close action runs however the popup closes: it may be the only way out of an event that is over.</summary>
    protected override void OnClose()
    {
        var closeAction = _request.CloseAction;
        _request = new Builder();
        timer.Clear();
        closeAction?.Invoke();
    }

    /// <summary>One request. What begins with a T takes a language key.</summary>
    public sealed class Builder
    {
        internal string Body { get; private set; } = "";

        internal string Heading { get; private set; } = "";

        internal EventState? OnlyInState { get; private set; }

        internal TimeDisplayFormatter? TimeFormat { get; private set; }

        internal bool HasNameInTitle { get; private set; }

        internal Action? CloseAction { get; private set; }

        public Builder Message(string? text) => With(() => Body = text ?? "");

        public Builder TMessage(string key) => Message(LanguageManager.Get(key));

        /// <summary>Sets the title, unless <see cref="ShowNameInTitle"/> gives that to the event's name.</summary>
        public Builder SubTitle(string? text) => With(() => Heading = text ?? "");

        public Builder TSubtitle(string key) => SubTitle(LanguageManager.Get(key));

        /// <summary>Names the only state in which the popup stays; in any other it closes as it opens.</summary>
        public Builder ExclusiveState(EventState state) => With(() => OnlyInState = state);

        /// <summary>Counts down to the end of the running event's phase in these words, and closes the popup then.</summary>
        public Builder TTimeFormat(string key) =>
            With(() => TimeFormat = TimeFormatters.WithFormat(LanguageManager.Get(key), TimeFormatters.Countdown));

        public Builder ShowNameInTitle() => With(() => HasNameInTitle = true);

        public Builder OnClose(Action? action) => With(() => CloseAction = action);

        public void Open() => UIMgr.Current.EnsurePanel<EventPopupPanel>(popup =>
        {
            popup.Close();
            popup._request = this;
            popup.Open();
        }).Else(CloseAction);

        private Builder With(Action change)
        {
            change();
            return this;
        }
    }
}
