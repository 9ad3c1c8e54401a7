using System.Globalization;
using System.Text;
using Engine.Interaction;

namespace Game.DevConsole;

/// <summary>A label of the debug displays that is written piece by piece. Some pieces can be clicked.</summary>
public sealed class LinkList : Component, IClickHandler
{
    [Authored(Required = true)] public Text label = null!;

    private readonly StringBuilder _markup = new();
    private readonly List<Action> _actions = [];

    public LinkList Write(string words, string color = "paper")
    {
        _markup.Append($"<color={color}>{Text.Escape(words)}</color>");
        return this;
    }

    public LinkList Link(string words, Action onClick, string color = "glim.2")
    {
        _markup.Append(CultureInfo.InvariantCulture, $"<link={_actions.Count}>");
        _actions.Add(onClick);
        Write(words, color)._markup.Append("</link>");
        return this;
    }

    /// <summary>Replaces the label's text with what <paramref name="write"/> writes.</summary>
    public void Show(Action<LinkList> write)
    {
        _markup.Clear();
        _actions.Clear();
        write(this);
        label.Value = _markup.ToString();
    }

    void IClickHandler.OnClick(PointerEvent pointer)
    {
        if (label.LinkAt(pointer.Position)?.AsInt is { } index)
            _actions[index]();
    }
}
