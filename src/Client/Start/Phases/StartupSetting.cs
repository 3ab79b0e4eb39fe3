namespace MORV.Client;

/// <summary>Authored: what is to happen at the start, for a player who meets its requirements.</summary>
public sealed class StartupSetting : PolymorphicListEntry
{
    private readonly RequirementList m_requirements = [];
    private readonly ResultList m_results = [];

    public ResultList Results => m_results;

    public bool TestRequirement(EventParticipant participant) => m_requirements.TestRequirement(participant);
}

public sealed class StartupSettingList : PolymorphicListBase<StartupSetting>;
