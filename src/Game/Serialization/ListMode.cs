namespace Game.Serialization;

/// <summary>How a load treats collections that hold data already. The other streams report a mode of their own.</summary>
public enum ListMode
{
    /// <summary>Elements are updated by id or appended; nothing is removed.</summary>
    kMerge = 0,

    /// <summary>Collections are emptied and built anew.</summary>
    kReplace = 1,

    /// <summary>Reported by the save streams.</summary>
    kRead = 2,

    /// <summary>Reported by the delete stream.</summary>
    kDelete = 3,

    /// <summary>A list ends up as the tree has it, but elements whose id stays are the same objects as before.</summary>
    kSoftReplace = 4,
}
