using Engine.Drawing;

namespace Game.DevConsole;

/// <summary>
/// Times shaders: in each frame it covers its stage so many times with the next one, and notes how long that frame took. The
/// table sorts by the heading that is clicked. Look at it with <c>varrow show shader-profiler</c>.
/// </summary>
public sealed class ShaderProfiler : Component
{
    [Authored] public int drawCount = 50;

    /// <summary>What is drawn through each shader, and bound to the textures that a test names.</summary>
    [Authored] public Picture? texture;

    [Authored] public Test[] tests = [];
    [Authored(Required = true)] public SceneObject stage = null!;
    [Authored(Required = true)] public Text progressText = null!;

    /// <summary>One for each <see cref="SortMode"/>, in that order.</summary>
    [Authored] public LinkList[] columns = [];

    private readonly Dictionary<string, Result> _results = [];
    private readonly List<Image> _quads = [];
    private Result? _beingDrawn;
    private double _lastTime;
    private int _curIdx, _curPass;

    public enum SortMode
    {
        Name = 0,
        Average = 1,
        Min = 2,
        Max = 3,
        Last = 4,
        Passes = 5,
    }

    public SortMode sorting { get; private set; } = SortMode.Average;

    /// <summary>1 puts the largest value first. Names always ascend.</summary>
    public int sortDir { get; private set; } = 1;

    public List<ResultDisplay> resultDisplay { get; private set; } = [];

    public void SortToggle(SortMode mode)
    {
        if (mode == sorting)
            sortDir = -sortDir;
        sorting = mode;
    }

    protected override void OnFirstFrame()
    {
        for (var count = 0; count < drawCount; count++)
        {
            var quad = new SceneObject("Quad", stage).Add<Image>();
            quad.Transform.Resize(stage.Transform.Size);
            quad.Picture = texture;
            _quads.Add(quad);
        }
        foreach (var test in tests)
            _results[test.shader.Name] = new Result();
    }

    protected override void OnFrame()
    {
        _beingDrawn?.Add((float)(Time.RealSinceStart - _lastTime));
        _lastTime = Time.RealSinceStart;
        DrawNext();

        var rows = _results.Select(result => result.Value.Display(result.Key));
        resultDisplay = sorting == SortMode.Name
            ? [.. rows.OrderBy(row => row.name, StringComparer.Ordinal)]
            : [.. rows.OrderByDescending(row => sortDir * row.Number(sorting))];
        progressText.Value = $"Frame:{_curPass}   Draws:{drawCount}";
        foreach (var (index, column) in columns.Index())
            column.Show(list => WriteColumn(list, (SortMode)index));
    }

    /// <summary>Draws the next test. After the last comes one frame without any.</summary>
    private void DrawNext()
    {
        stage.ActiveSelf = _curIdx < tests.Length;
        if (!stage.ActiveSelf)
        {
            _beingDrawn = null;
            _curIdx = 0;
            _curPass++;
            return;
        }

        var test = tests[_curIdx++];
        var material = test.shader.Copy();
        foreach (var property in test.textureIds)
            material.SetTexture(property, texture);
        foreach (var property in test.switchedOn)
            material.SetKeyword(property, true);
        _quads.ForEach(quad => quad.Material = material);
        _beingDrawn = _results[test.shader.Name];
    }

    private void WriteColumn(LinkList list, SortMode mode)
    {
        var heading = mode switch { SortMode.Name => "Shader Name", SortMode.Last => "Last Frame", _ => mode.ToString() };
        list.Link(heading, () => SortToggle(mode), mode == sorting ? "glim.1" : "glim.2");
        foreach (var row in resultDisplay)
            list.Write(mode == SortMode.Name ? "\n" + row.name : FormattableString.Invariant($"\n{row.Number(mode):G3}"));
    }

    [Authored]
    public sealed class Test
    {
        [Authored(Required = true)] public Material shader = null!;
        [Authored] public string[] textureIds = [];

        /// <summary>Properties that are set to 1, since some materials skip their shader while all are 0.</summary>
        [Authored] public string[] switchedOn = [];
    }

    /// <summary>One row of the table. Its times are seconds.</summary>
    public sealed record ResultDisplay(string name, float average, float last, Vector2 minMax, int passes)
    {
        public float Number(SortMode mode) => mode switch
        {
            SortMode.Average => average,
            SortMode.Min => minMax.X,
            SortMode.Max => minMax.Y,
            SortMode.Last => last,
            _ => passes,
        };
    }

    /// <summary>The last frame times of one shader. Every shader of this engine has one pass.</summary>
    private sealed class Result
    {
        private const int Kept = 10;

        private readonly Queue<float> _data = [];

        public void Add(float seconds)
        {
            _data.Enqueue(seconds);
            if (_data.Count > Kept)
                _data.Dequeue();
        }

        public ResultDisplay Display(string name) => new(
            name, _data.DefaultIfEmpty().Average(), _data.LastOrDefault(),
            new Vector2(_data.Append(1e8f).Min(), _data.Append(0).Max()), passes: 1);
    }
}
