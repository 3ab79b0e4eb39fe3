namespace MORV.Shared;

/// <summary>A change to the player's league data.</summary>
[Tagged]
public abstract class PvPModification
{
    public abstract void ApplyModification(PvPSaveData pvp);

    public virtual void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList) { }
}

/// <summary>The changes to the player's league data in a response.</summary>
public sealed class PvPModifications
{
    public List<PvPModification> Mods { get; set; } = [];

    public bool HasModifications => Mods.Count > 0;

    public void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList) =>
        Mods.ForEach(mod => mod?.GetDisplayInfos(session, outList));
}

/// <summary>Sets new opponents. If the list is empty, the player keeps the old ones.</summary>
public sealed class PvPModification_SetRequestedOpponents : PvPModification
{
    public List<PvPOpponentData> m_requestedOpponents = [];

    /// <summary>In Unix seconds.</summary>
    public long m_lastOpponentRefreshTime;

    public override void ApplyModification(PvPSaveData pvp) =>
        pvp.UpdateRequestedOpponents(m_requestedOpponents, m_lastOpponentRefreshTime);
}

public sealed class PvPModification_UpdateLeaderboardID : PvPModification
{
    public string? m_leaderboardID;

    public override void ApplyModification(PvPSaveData pvp) => pvp.LeaderboardID = m_leaderboardID;
}

public sealed class PvPModification_UpdateLeague : PvPModification
{
    public int m_leagueTID;

    public override void ApplyModification(PvPSaveData pvp) => pvp.LeagueTID = m_leagueTID;
}

public sealed class PvPModification_UpdateRankPoints : PvPModification
{
    public long m_newValue;

    /// <summary>Only used for display.</summary>
    public long m_delta;

    public override void ApplyModification(PvPSaveData pvp) => pvp.RankPoints = m_newValue;

    public override void GetDisplayInfos(GameSession session, ICollection<DisplayInfo> outList)
    {
        if (session.Loader.LoadAsset<PvPDescriptorTemplate>(session.PvPSettings.EloDescriptorTID) is { } points)
        {
            var change = int.CreateSaturating(m_delta);
            outList.Add(points.CreateDisplayInfo(change, change, m_newValue));
        }
    }
}
