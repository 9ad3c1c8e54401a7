namespace Game.Framework;

/// <summary>A grid of flags, row by row and 32 to a word. North is towards row 0.</summary>
public sealed class BitGrid
{
    private const int PackSize = 32;

    private int[] _bits = [];

    public BitGrid(int size) : this(size, size)
    {
    }

    public BitGrid(int xSize, int ySize) => Init(xSize, ySize);

    public int xSize { get; private set; }

    public int ySize { get; private set; }

    /// <summary>The number of bits in all words, which may be more than there are cells.</summary>
    public int Length => _bits.Length * PackSize;

    /// <summary>Gives the grid a new size, with all flags off.</summary>
    public void Init(int xSize, int ySize)
    {
        (this.xSize, this.ySize) = (xSize, ySize);
        _bits = new int[(xSize * ySize + PackSize - 1) / PackSize];
    }

    public void Clear() => Array.Clear(_bits);

    public bool GetBit(int index) => IsSet(_bits[index / PackSize], index % PackSize);

    public bool GetBit(int x, int y) => GetBit(x + y * xSize);

    public void SetBit(int index, bool val) => Set(ref _bits[index / PackSize], index % PackSize, val);

    public void SetBit(int x, int y, bool val) => SetBit(x + y * xSize, val);

    /// <summary>The flag at an offset from a cell. Beyond the edge it is never the <paramref name="val"/> looked for.</summary>
    public bool GetSafe(int x, int y, int offx, int offy, bool val)
    {
        var (column, row) = (x + offx, y + offy);
        return column >= 0 && column < xSize && row >= 0 && row < ySize ? GetBit(column, row) : !val;
    }

    /// <summary>Fills <paramref name="n"/> with the flags around a cell, as <see cref="GetSafe"/> gives them.</summary>
    public void GetNeightbors(int x, int y, Neighbors n, bool val)
    {
        for (var direction = 0; direction < Neighbors.Directions.Length; direction++)
            n[direction] = GetSafe(x, y, Neighbors.Directions[direction].X, Neighbors.Directions[direction].Y, val);
    }

    private static bool IsSet(int word, int bit) => (word & (1 << bit)) != 0;

    private static void Set(ref int word, int bit, bool val) => word = val ? word | (1 << bit) : word & ~(1 << bit);

    /// <summary>The flags of the eight cells around one.</summary>
    public sealed class Neighbors
    {
        internal static readonly (int X, int Y)[] Directions =
            [(-1, -1), (0, -1), (1, -1), (1, 0), (-1, 0), (-1, 1), (0, 1), (1, 1)];

        private int _values;

        public bool northWest { get => this[0]; set => this[0] = value; }
        public bool north { get => this[1]; set => this[1] = value; }
        public bool northEast { get => this[2]; set => this[2] = value; }
        public bool east { get => this[3]; set => this[3] = value; }
        public bool west { get => this[4]; set => this[4] = value; }
        public bool southWest { get => this[5]; set => this[5] = value; }
        public bool south { get => this[6]; set => this[6] = value; }
        public bool southEast { get => this[7]; set => this[7] = value; }

        internal bool this[int direction]
        {
            get => IsSet(_values, direction);
            set => Set(ref _values, direction, value);
        }

        /// <summary>The offset of some neighbour whose flag is <paramref name="val"/>; (0, 0) when there is none.</summary>
        public (int X, int Y) GetRandom(bool val)
        {
            var start = Dice.Range(0, Directions.Length);
            for (var step = 0; step < Directions.Length; step++)
            {
                var direction = (start + step) % Directions.Length;
                if (this[direction] == val)
                    return Directions[direction];
            }
            return (0, 0);
        }
    }
}
