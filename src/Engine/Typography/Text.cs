using System.Diagnostics.CodeAnalysis;
using System.Runtime.InteropServices;
using System.Text;
using Engine.Authoring;
using Engine.Drawing;
using Engine.Layout;

namespace Engine.Typography;

/// <summary>A label: shaped, wrapped and fitted text, with tags for colour, weight, size, links and pictures.</summary>
public sealed class Text : Graphic, ILayoutContent
{
    private readonly List<char> _source = [];
    private readonly TextLayout _layout = new();
    private readonly GlyphRuns _runs;
    private string? _value = "";
    private Font? _defaultFont;
    private bool _isShaped;
    private TextFrame? _arrangedIn;

    public Text() => _runs = new GlyphRuns(_layout);

    /// <summary>
    /// The words, with their tags. For a text that changes in every frame there is <see cref="Set(ReadOnlySpan{char})"/>.
    /// </summary>
    [Authored]
    [AllowNull]
    public string Value
    {
        get => _value ??= new string(Source);
        set
        {
            Set(value);
            _value = value ?? "";
        }
    }

    /// <summary>Takes the words from <see cref="Runtime.Texts"/>: now, and at every change of language.</summary>
    [Authored]
    public string? Key
    {
        get;
        set
        {
            field = value;
            Translate();
        }
    }

    /// <summary>The font; if unset, <see cref="Font.Default"/>.</summary>
    [Authored] public Font? Font { get; set => Reshape(ref field, value); }

    [Authored] public float Size { get; set => Reshape(ref field, value); } = 34;

    /// <summary>A line's middle is the middle of its capitals.</summary>
    [Authored] public Alignment Align { get; set => Change(ref field, value); } = Alignment.Center;

    /// <summary>Whether lines are broken at the rectangle's width.</summary>
    [Authored] public bool Wrap { get; set => Reshape(ref field, value); }

    /// <summary>The distance from one line to the next, as a multiple of the size.</summary>
    [Authored] public float LineHeight { get; set => Reshape(ref field, value); } = 1.2f;

    [Authored] public TextFit Fit { get; set => Change(ref field, value); }

    /// <summary>The size below which it does not shrink.</summary>
    [Authored] public float MinSize { get; set => Change(ref field, value); } = 18;

    /// <summary>Whether tags are obeyed. Switch it off for whatever a player has written.</summary>
    [Authored] public bool Rich { get; set => Reshape(ref field, value); } = true;

    /// <summary>
    /// Whether it shows numbers that run: all figures then have one width, and a new value is drawn without allocating.
    /// </summary>
    [Authored] public bool Tabular { get; set => Reshape(ref field, value); }

    /// <summary>The width of a line around the letters, for text that stands on a picture.</summary>
    [Authored] public float Outline { get; set => Change(ref field, value); }

    [Authored] public Color OutlineColor { get; set => Change(ref field, value); } = Color.Black;

    /// <summary>
    /// How many of its <see cref="CharacterCount"/> characters show, for a typewriter. They stand where they will in the end.
    /// </summary>
    [Authored] public int VisibleCharacters { get; set => Change(ref field, value); } = int.MaxValue;

    /// <summary>The number of characters, without the tags.</summary>
    public int CharacterCount => Shaped.Text.Characters.Length;

    /// <summary>What a reader sees: the words without the tags.</summary>
    public string PlainText => new(Shaped.Text.Characters);

    public int LineCount => Arranged.LineCount;

    /// <summary>Whether an ellipsis stands for some of it.</summary>
    public bool IsCut => Arranged.IsCut;

    /// <summary>Where the last visible character ends, halfway up its line: from the rectangle's upper left, y up.</summary>
    public Vector2 EndOfVisible
    {
        get
        {
            var end = new Vector2(0, -Size * LineHeight / 2);
            foreach (ref readonly var glyph in Arranged.Glyphs)
            {
                if (glyph.Cluster < VisibleCharacters)
                    end = new Vector2(glyph.Pen.X + glyph.Advance, -glyph.Middle);
            }
            return end;
        }
    }

    /// <summary>The width that it needs if no line is broken.</summary>
    public float PreferredWidth => Shaped.Measure(float.PositiveInfinity, LineHeight).X;

    /// <summary>The height that it needs at the width that it has now.</summary>
    public float PreferredHeight => Shaped.Measure(Wrap ? Transform.Size.X : float.PositiveInfinity, LineHeight).Y;

    protected internal override Rect Bounds
    {
        get
        {
            // Accents, slanted letters and pictures reach out of their lines.
            var extent = Arranged.Extent.Inflate(Size / 2 + Outline);
            return extent with { X = Transform.Rect.X + extent.X, Y = Transform.Rect.Max.Y - extent.Max.Y };
        }
    }

    private TextLayout Arranged
    {
        get
        {
            var frame = new TextFrame(Transform.Size, Align, Wrap, LineHeight, Fit, Math.Clamp(MinSize / Size, 0.05f, 1));
            if (_arrangedIn == frame)
                return _layout;

            Shaped.Arrange(frame);
            _runs.Clear();
            _arrangedIn = frame;
            return _layout;
        }
    }

    private ReadOnlySpan<char> Source => CollectionsMarshal.AsSpan(_source);

    private TextLayout Shaped
    {
        get
        {
            if (!_isShaped)
                _layout.Shape(Source, Font ?? (_defaultFont ??= Font.Default), Size, Rich, Tabular);
            _isShaped = true;
            return _layout;
        }
    }

    /// <summary>Makes the text show as it is, whatever tags it holds, when it is put into a rich one.</summary>
    public static string Escape(string text) => text.Replace("<", "<noparse><</noparse>");

    /// <summary>Sets the words without making a string of them. The same words again cost one comparison.</summary>
    public void Set(ReadOnlySpan<char> words)
    {
        if (words.SequenceEqual(Source))
            return;

        _source.Clear();
        _source.AddRange(words);
        _value = null;
        ForgetShapes();
    }

    /// <inheritdoc cref="Set(ReadOnlySpan{char})"/>
    public void Set(StringBuilder words)
    {
        var characters = words.Length <= 256 ? stackalloc char[words.Length] : new char[words.Length];
        words.CopyTo(0, characters, words.Length);
        Set(characters);
    }

    /// <summary>The value of the <c>link</c> tag whose words are at this point of the screen.</summary>
    public string? LinkAt(Vector2 point)
    {
        var local = Transform.ToLocal(point);
        var fromUpperLeft = new Vector2(local.X - Transform.Rect.X, Transform.Rect.Max.Y - local.Y);
        foreach (ref readonly var glyph in Arranged.Glyphs)
        {
            var height = glyph.Size * LineHeight;
            var cell = new Rect(glyph.Pen.X, glyph.Middle - height / 2, glyph.Advance, height);
            if (glyph.Cluster < VisibleCharacters && cell.Contains(fromUpperLeft))
                return _layout.Text.Spans[glyph.Span].Style.Link;
        }
        return null;
    }

    Extent ILayoutContent.Measure(Axis axis) => new(0, axis == Axis.Horizontal ? PreferredWidth : PreferredHeight);

    /// <summary>How far from the left edge a caret stands before this character, in a text of one line.</summary>
    internal float OffsetOf(int character) => Arranged.OffsetOf(character);

    protected override void OnEnabled() => this.InvalidateLayout();

    protected override void OnDisabled() => this.InvalidateLayout();

    protected override void OnCreated()
    {
        Runtime.Texts.Changed += Translate;
        Translate();
    }

    protected override void OnDestroyed()
    {
        Runtime.Texts.Changed -= Translate;
        _runs.Clear();
    }

    protected internal override void Draw(Painter painter)
    {
        if (Arranged.Glyphs.IsEmpty)
            return;

        var ink = new GlyphRuns.Ink(Color, VisibleCharacters, KeepsBlobs: !Tabular);
        if (Outline > 0)
            _runs.Draw(painter, ink with { Color = OutlineColor.WithAlpha(OutlineColor.A * Alpha), Outline = Outline });
        _runs.Draw(painter, ink);
    }

    private void Translate()
    {
        if (!string.IsNullOrEmpty(Key))
            Value = Runtime.Texts[Key];
    }

    private void Reshape<T>(ref T stored, T value)
    {
        if (Change(ref stored, value))
            ForgetShapes();
    }

    private void ForgetShapes()
    {
        (_isShaped, _arrangedIn) = (false, null);
        Invalidate();
        this.InvalidateLayout();
    }
}
