namespace MORV.Shared;

/// <summary>The old save format, with items, heroes, cards and teams in a single record. It can only be read.</summary>
public sealed class InventorySaveDataContainer : CGSSaveData
{
    public List<ItemSaveData> m_itemsSaveDatas = [];
    public List<string> m_unseenItemInvIDs = [];
    public List<CombatantSaveData> m_combatants = [];
    public CardSaveData m_cards = new();
    public List<int> m_unseenCardIDs = [];
    public List<string> m_unseenAvatarKeys = [];
    public List<int> m_unseenTokenModelTIDs = [];
    public List<string> m_boardTeam = [];
    public Dictionary<int, List<string>> m_gameModeTeams = [];
    public List<string> m_pvpTeam = [];
    private readonly bool m_startingCardsGiven;
    public bool m_startingInventoryGiven;
    private readonly bool m_initialTeamSet;
    public int m_strongestTeamPower;

    public override string PersistObjectName => "Inventory";

    public bool StartingCardsGiven => m_startingCardsGiven;
    public bool InitialTeamSet => m_initialTeamSet;
}
