using System.Buffers.Binary;
using System.Numerics;
using Microsoft.Data.Sqlite;

namespace Backend.GameServer.Saves;

/// <summary>A row of the table of players, as it lies in the database.</summary>
/// <param name="State">The player's JSON.</param>
/// <param name="Checksum">Null in a save of version 1.0.0 or older, and in one that was edited by hand.</param>
internal sealed record StoredSave(long Account, byte[] State, int Format, string Definitions, long? Checksum)
{
    /// <summary>Whether not a byte has changed since the player was saved; null if there is no checksum to tell.</summary>
    public bool? IsIntact => Checksum is null ? null : Checksum == ChecksumOf(State);

    /// <summary>The CRC-32C, which processors work out in hardware: every batch of commands needs it twice.</summary>
    public static long ChecksumOf(ReadOnlySpan<byte> state)
    {
        var crc = uint.MaxValue;
        for (; state.Length >= sizeof(ulong); state = state[sizeof(ulong)..])
            crc = BitOperations.Crc32C(crc, BinaryPrimitives.ReadUInt64LittleEndian(state));
        foreach (var value in state)
            crc = BitOperations.Crc32C(crc, value);
        return ~crc;
    }

    /// <summary>Reads the columns in the order of the parameters.</summary>
    public static StoredSave Read(SqliteDataReader row) => new(
        Account: row.GetInt64(0),
        State: row.GetFieldValue<byte[]>(1),
        Format: row.GetInt32(2),
        Definitions: row.GetString(3),
        Checksum: row.IsDBNull(4) ? null : row.GetInt64(4));
}
