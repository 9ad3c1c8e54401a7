namespace Tickwork;

/// <summary>What is kept of the player across contents.</summary>
public interface IUserSavedData : ISavedData
{
    bool isNew { get; set; }
    string contentId { get; set; }
}
