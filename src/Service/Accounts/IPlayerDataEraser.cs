namespace MORV.Service;

/// <summary>Implemented by areas that store data of players. Reflection finds all such classes when an account is deleted or reset.</summary>
internal interface IPlayerDataEraser
{
    /// <summary>Removes everything that belongs to the player. The handle and the containers still exist at that time.</summary>
    void Erase(Transaction transaction, Account account);
}
