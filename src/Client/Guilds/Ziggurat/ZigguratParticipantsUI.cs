using Platform.Guilds;

namespace MORV.Client;

/// <summary>Shows how often each member of the guild has fought on the ziggurat. The run and the members are both reloaded.</summary>
public sealed class ZigguratParticipantsUI : Component
{
    [FromLayout] private readonly EntryListElement m_entryGroup = null!;
    [FromLayout] private readonly SceneObject? m_spinner;
    [FromLayout, TemplateIDField] private readonly int m_participantEntryTID;

    private readonly List<ParticipantData> m_participantListWork = [];
    private readonly List<GuildMemberInfo> m_membersWork = [];

    private CollectedZigguratActivityData? m_collectedActivityInfo;
    private bool m_refreshingZigguratInfo, m_refreshingGuildMembers;

    public static ParticipantSorter Sorter { get; } = new();

    public static ZigguratParticipantsUI? OpenUI()
    {
        var screen = UIManager.OpenTracked<ZigguratParticipantsUI>(MORVUISettings.Instance.ZigguratParticipantsUITID);
        screen?.Initialize();
        return screen;
    }

    public void Initialize()
    {
        RefreshZigguratActivityInfo();
        RefreshGuildMembers();
        Refresh();
    }

    public void RefreshZigguratActivityInfo()
    {
        m_collectedActivityInfo = null;
        if (GuildManager.Instance.LocalGuildInfo is not { } guild)
            return;
        m_refreshingZigguratInfo = true;
        MORVGuildManager.Instance.GetZigguratActivityInfo(guild.GuildID, GetZigguratActivityInfoCallback);
    }

    public void RefreshGuildMembers()
    {
        m_membersWork.Clear();
        m_refreshingGuildMembers = GuildManager.Instance.GetMembers(GuildManager.Instance.LocalGuildInfo, GetMembersCallback);
    }

    public void Refresh()
    {
        ShowSpinner(m_refreshingZigguratInfo || m_refreshingGuildMembers);
        RecreateEntries();
    }

    public void ShowSpinner(bool isShown) => m_spinner?.IsActive = isShown;

    public void RecreateEntries()
    {
        DestroyEntries();
        CreateEntries();
    }

    public void DestroyEntries() => m_entryGroup.ClearEntries();

    public void CreateEntries()
    {
        m_participantListWork.Clear();
        foreach (var member in m_collectedActivityInfo?.PlayerActivityData ?? [])
            m_participantListWork.Add(new(member.PlayerID, member.NumTimesAttacked));
        foreach (var member in m_membersWork)
        {
            if (!m_participantListWork.Exists(known => known.PlayerID == member.PlayerID))
                m_participantListWork.Add(new(member.PlayerID, 0));
        }
        m_participantListWork.Sort(Sorter);
        foreach (var participant in m_participantListWork)
            m_entryGroup.AddEntry<ZigguratParticipantEntry>(m_participantEntryTID)?.Initialize(participant.PlayerID, participant.NumberOfTimesAttacked);
    }

    public void GetZigguratActivityInfoCallback(ZigguratActivityResponseMessage? answer)
    {
        if (!IsLive)
            return;
        if (answer is { Status: PlayerDataResponseStatus.None or PlayerDataResponseStatus.GuildActivityNotActive })
            m_collectedActivityInfo = answer.ZigguratActivityData;
        m_refreshingZigguratInfo = false;
        Refresh();
    }

    public void GetMembersCallback(GuildErrorCode errorCode, List<GuildMemberInfo>? members)
    {
        if (!IsLive)
            return;
        if (errorCode == GuildErrorCode.None)
            m_membersWork.AddRange(members ?? []);
        m_refreshingGuildMembers = false;
        Refresh();
    }

    [FromLayout]
    public void OnClose() => CloseUI();

    public void CloseUI()
    {
        if (!m_refreshingZigguratInfo && !m_refreshingGuildMembers)
            UIManager.CloseUI(this);
    }

    protected override void OnDeactivated()
    {
        DestroyEntries();
        m_collectedActivityInfo = null;
        m_refreshingZigguratInfo = false;
        m_refreshingGuildMembers = false;
        m_participantListWork.Clear();
        m_membersWork.Clear();
    }

    /// <summary>A member, and how often they have fought.</summary>
    public sealed class ParticipantData(string playerID, int numberOfTimesAttacked)
    {
        public string PlayerID { get; } = playerID;

        /// <summary>Empty if it isn't known yet.</summary>
        public string MemberName { get; init; } = PublicPlayerInfoManager.Instance.GetPublicPlayerData(playerID)?.GetPlayerName() ?? "";

        public int NumberOfTimesAttacked { get; } = numberOfTimesAttacked;
    }

    /// <summary>Sorts by the number of fights, highest first, then by name. Members without a name come last among equals.</summary>
    public sealed class ParticipantSorter : IComparer<ParticipantData?>
    {
        public int Compare(ParticipantData? leftHand, ParticipantData? rightHand)
        {
            if (leftHand is null || rightHand is null)
                return (leftHand is null).CompareTo(rightHand is null);
            return CompareNumTimesAttacked(leftHand, rightHand) is not 0 and var order ? order : CompareMemberName(leftHand, rightHand);
        }

        public static int CompareNumTimesAttacked(ParticipantData leftHand, ParticipantData rightHand) =>
            rightHand.NumberOfTimesAttacked.CompareTo(leftHand.NumberOfTimesAttacked);

        public static int CompareMemberName(ParticipantData leftHand, ParticipantData rightHand) =>
            leftHand.MemberName.Length == 0 || rightHand.MemberName.Length == 0
                ? (leftHand.MemberName.Length == 0).CompareTo(rightHand.MemberName.Length == 0)
                : string.Compare(leftHand.MemberName, rightHand.MemberName, StringComparison.CurrentCulture);
    }
}

/// <summary>One member's row in the list of participants.</summary>
public sealed class ZigguratParticipantEntry : GuildMemberEntry
{
    [FromLayout] private readonly Label? m_rankText, m_numberOfTimesAttackedText;

    public void Initialize(string playerID, int numberOfTimesAttacked)
    {
        Initialize(playerID);
        m_rankText?.Owner.IsActive = false;
        m_numberOfTimesAttackedText?.SetMadlibArgs("AMT", numberOfTimesAttacked);
    }
}
