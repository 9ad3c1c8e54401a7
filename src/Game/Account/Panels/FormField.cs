namespace Game.Account;

/// <summary>An input field of a form, with a line beside it that says what is wrong until the field is changed.</summary>
public sealed class FormField : Component
{
    [Authored(Required = true)] public InputField input = null!;
    [Authored(Required = true)] public Text problemText = null!;

    public string Value { get => input.Value; set => input.Value = value; }

    public void ShowProblem(string problem)
    {
        problemText.Value = problem;
        input.Marks = problem is "" ? Conditions.None : Conditions.Invalid;
    }

    public void ClearProblem() => ShowProblem("");

    protected override void OnCreated() => input.Changed.Add(_ => ClearProblem());

    protected override void OnEnabled() => ClearProblem();
}
