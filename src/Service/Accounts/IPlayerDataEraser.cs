namespace MORV.Service;

/// <summary>An area whose tables hold something of a player. Each class of it is found by scan, and made when an account is deleted, or begins anew.</summary>
internal interface IPlayerDataEraser
{
    /// <summary>Removes all that is the player's. Their handle and their containers are still there.</summary>
    void Erase(Transaction transaction, Account account);
}
