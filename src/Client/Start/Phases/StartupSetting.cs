namespace MORV.Client;

/// <summary>Authored results that happen at the start, for players who meet the requirements.</summary>
public sealed class StartupSetting : PolymorphicListEntry
{
    private readonly RequirementList m_requirements = [];
    private readonly ResultList m_results = [];

    public ResultList Results => m_results;

    [PublicAPI]
    public bool TestRequirement(EventParticipant participant) => m_requirements.TestRequirement(participant);
}

public sealed class StartupSettingList : PolymorphicListBase<StartupSetting>;
