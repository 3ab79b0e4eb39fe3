namespace MORV.Shared;

/// <summary>The power of a player's defence team for each host.</summary>
public sealed class TournamentDefenseTeamPowerTable : IEnumerable<KeyValuePair<int, int>>
{
    [JsonProperty] private readonly Dictionary<int, int> m_powerTable = [];

    [PublicAPI] public int TotalTeamPower => m_powerTable.Sum(entry => entry.Key == tid.NULL ? 0 : entry.Value);

    /// <returns>0 if there is no team.</returns>
    [PublicAPI]
    public int GetTeamPower(int hostTID) => m_powerTable.GetValueOrDefault(hostTID);

    [PublicAPI]
    public void SetTeamPower(int hostTID, int power) => m_powerTable[hostTID] = power;

    public IEnumerator<KeyValuePair<int, int>> GetEnumerator() => m_powerTable.GetEnumerator();

    System.Collections.IEnumerator System.Collections.IEnumerable.GetEnumerator() => GetEnumerator();
}
