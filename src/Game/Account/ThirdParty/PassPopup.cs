/*
 * Serves as the sign-in dialog of PassNetwork, which opens it through OpenWith and waits for a
 * token. A listed button and a typed name both end in Choose, which has PassOffice derive the
 * token and then closes the popup with the callback. Whatever touches the pass files goes through
 * WithOffice, which turns a failure into a message beside the name field.
 */
using Game.Ui;

namespace Game.Account;

/// <summary>Lets the player pick one of this computer's passes, or make a new one.</summary>
public sealed class PassPopup : UIPanel
{
    /// <summary>
    /// The most passes that are listed, as many as fit on the card. An older one is picked by typing its name.
    /// </summary>
    private const int ListedPasses = 6;

    [Authored(Required = true)] public SceneObject passList = null!;
    [Authored(Required = true)] public Button passTemplate = null!;
    [Authored(Required = true)] public FormField nameField = null!;
    [Authored(Required = true)] public Button createButton = null!;

    private readonly List<Button> _passes = [];
    private Action<string>? _onChosen;

    protected override Selectable FirstFocus => _passes is [var first, ..] ? first : nameField.input;

    /// <param name="onChosen">Gets the pass's token, unless the player cancels.</param>
    public static void OpenWith(Action<string> onChosen) => UIMgr.Current.EnsurePanel<PassPopup>(popup =>
    {
        popup._onChosen = onChosen;
        popup.Open();
    });

    protected override void OnCreated()
    {
        base.OnCreated();
        nameField.input.CharacterLimit = User.MaxNameLength;
        nameField.input.Submitted.Add(_ => Create());
        createButton.Clicked.Add(Create);
    }

    protected override void OnOpen()
    {
        nameField.Value = "";
        // The buttons are rebuilt at each opening, as a pass may have been made since the last
        // one.
        _passes.ForEach(pass => pass.Owner.Destroy());
        _passes.Clear();
        // New names are appended to the file, so the last ones are the newest: of eight names, the
        // third to the eighth are listed. If the files cannot be read, the list stays empty and is
        // hidden.
        WithOffice(office => _passes.AddRange(office.Names.TakeLast(ListedPasses).Select(AddButton)));
        passList.ActiveSelf = _passes.Count > 0;
    }

    private Button AddButton(string name)
    {
        var button = passTemplate.Instantiate(passList);
        button.Owner.GetInChildren<Text>()!.Value = Text.Escape(name);
        button.Clicked.Add(() => Choose(name));
        return button;
    }

    private void Create()
    {
        if (nameField.Value.Trim() is { Length: > 0 } name)
        {
            Choose(name);
            return;
        }

        nameField.ShowProblem(LanguageManager.Get("FieldEmpty"));
        nameField.input.Select();
    }

    private void Choose(string name) => WithOffice(office =>
    {
        // The token is fetched before closing, so on a failure the popup stays open and shows the
        // problem.
        var token = office.TokenOf(name);
        CloseWith(() => _onChosen?.Invoke(token));
    });

    private void WithOffice(Action<PassOffice> use)
    {
        try
        {
            use(new PassOffice());
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The passes cannot be used: {problem.Message}");
            nameField.ShowProblem(LanguageManager.Get("PassUnreadable"));
        }
    }
}
