namespace MORV.Shared;

/// <summary>What the player hasn't looked at yet.</summary>
public sealed class AlertsSaveDataContainer : CGSSaveData
{
    private List<string> m_unseenItemInvIDs = [];
    private List<int> m_unseenCardIDs = [];
    private List<string> m_unseenAvatarKeys = [];
    private List<int> m_unseenAvatarFrameTIDs = [];
    private List<int> m_unseenBoardDieTIDs = [];
    private List<int> m_unseenPlayerTitleTIDs = [];
    private List<int> m_unseenTokenBaseTIDs = [];
    private List<int> m_unseenTokenEffectTIDs = [];
    private List<int> m_unseenTokenModelTIDs = [];
    private bool m_unseenBountyBoard;

    public override string PersistObjectName => "Alerts";
    public IReadOnlyList<string> UnseenItemInvIDs => m_unseenItemInvIDs;
    public IReadOnlyList<int> UnseenCardIDs => m_unseenCardIDs;
    public IReadOnlyList<string> UnseenAvatarKeys => m_unseenAvatarKeys;
    public IReadOnlyList<int> UnseenAvatarFrameTIDs => m_unseenAvatarFrameTIDs;
    public IReadOnlyList<int> UnseenBoardDieTIDs => m_unseenBoardDieTIDs;
    public IReadOnlyList<int> UnseenPlayerTitleTIDs => m_unseenPlayerTitleTIDs;
    public IReadOnlyList<int> UnseenTokenBaseTIDs => m_unseenTokenBaseTIDs;
    public IReadOnlyList<int> UnseenTokenEffectTIDs => m_unseenTokenEffectTIDs;
    public IReadOnlyList<int> UnseenTokenModelTIDs => m_unseenTokenModelTIDs;
    public bool UnseenBountyBoard => m_unseenBountyBoard;

    public void UpdateAlerts(AlertsModifications mods)
    {
        m_unseenItemInvIDs = mods.UnseenItemInvIDs ?? m_unseenItemInvIDs;
        m_unseenCardIDs = mods.UnseenCardIDs ?? m_unseenCardIDs;
        m_unseenAvatarKeys = mods.UnseenAvatarKeys ?? m_unseenAvatarKeys;
        m_unseenAvatarFrameTIDs = mods.UnseenAvatarFrameTIDs ?? m_unseenAvatarFrameTIDs;
        m_unseenBoardDieTIDs = mods.UnseenBoardDieTIDs ?? m_unseenBoardDieTIDs;
        m_unseenPlayerTitleTIDs = mods.UnseenPlayerTitleTIDs ?? m_unseenPlayerTitleTIDs;
        m_unseenTokenBaseTIDs = mods.UnseenTokenBaseTIDs ?? m_unseenTokenBaseTIDs;
        m_unseenTokenEffectTIDs = mods.UnseenTokenEffectTIDs ?? m_unseenTokenEffectTIDs;
        m_unseenTokenModelTIDs = mods.UnseenTokenModelTIDs ?? m_unseenTokenModelTIDs;
        m_unseenBountyBoard = mods.UnseenBountyBoard ?? m_unseenBountyBoard;
    }

    /// <summary>Returns the whole container as a modification that sets all lists.</summary>
    public AlertsModifications ToModifications() => new()
    {
        UnseenItemInvIDs = [.. m_unseenItemInvIDs],
        UnseenCardIDs = [.. m_unseenCardIDs],
        UnseenAvatarKeys = [.. m_unseenAvatarKeys],
        UnseenAvatarFrameTIDs = [.. m_unseenAvatarFrameTIDs],
        UnseenBoardDieTIDs = [.. m_unseenBoardDieTIDs],
        UnseenPlayerTitleTIDs = [.. m_unseenPlayerTitleTIDs],
        UnseenTokenBaseTIDs = [.. m_unseenTokenBaseTIDs],
        UnseenTokenEffectTIDs = [.. m_unseenTokenEffectTIDs],
        UnseenTokenModelTIDs = [.. m_unseenTokenModelTIDs],
        UnseenBountyBoard = m_unseenBountyBoard,
    };
}
