namespace MORV.Shared;

// Messages that a service may support, although the game's own console doesn't use them.

[PublicAPI]
public sealed class CSRAddGuildXPRequest
{
    public string m_guildID = "";
    public int m_xp;
}

[PublicAPI]
public sealed class CSRSetActivityPointsRequest
{
    public string m_guildID = "";
    public int m_activityPoints;
}

public sealed record CSRAddItemToStashRequestMessage(int BoardTID, string SKU, int Balance);

public sealed record CSRAddTalentRequestMessage(string CombatantInvID, int TalentTreeTID, int NodeIndex);

public sealed record CSRSendMailRequestMessage(string Recipient, string Subject, string Body, double Lifespan);

public sealed record CSRSetActiveRuneSetRequestMessage(int RuneSetTID);

public sealed record CSRTowerDebugRequestMessage(bool ForceUpdate);
