namespace MORV.Shared;

/// <summary>The heroes that the halls lend for a session.</summary>
public sealed record ActivityModification_UpdateTwilightHallsHeroes(int ActivityTID, List<int>? Heroes)
    : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ActivitySaveDataContainer activities) =>
        activities.m_twilightHallsHeroes = [.. Heroes ?? []];
}

/// <summary>A session that is running already stays as it is.</summary>
public sealed record ActivityModification_StartTwilightHallsSession(int ActivityTID, long StartTime, int Difficulty)
    : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ActivitySaveDataContainer activities)
    {
        if (activities.m_twilightHallsSessionActive || activities.GetActivityData(ActivityTID) is not { } record)
            return;
        record.ResetProgress();
        (activities.m_twilightHallsSessionActive, activities.m_twilightHallsSuccess) = (true, false);
        (activities.m_twilightHallsLastStartTime, activities.m_currentTwilightHallsDifficulty) = (StartTime, Difficulty);
        activities.m_twilightHallsHerosUsedBySkillChecks.Clear();
    }
}

public sealed record ActivityModification_TwilightHallsSkillCheckHeroSelected(int ActivityTID, int SelectedHeroTID)
    : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ActivitySaveDataContainer activities) =>
        activities.m_twilightHallsHerosUsedBySkillChecks.Add(SelectedHeroTID);
}

public sealed record ActivityModification_EndTwilightHallsSession(int ActivityTID, bool Success) : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ActivitySaveDataContainer activities)
    {
        if (activities.m_twilightHallsSessionActive)
            (activities.m_twilightHallsSessionActive, activities.m_twilightHallsSuccess) = (false, Success);
    }
}

/// <summary>It counts only while the session runs, so it must come before its end.</summary>
public sealed record ActivityModification_UpdateHighestTwilightHallsDifficulty(int ActivityTID, int DifficultyIndex)
    : ActivityModification(ActivityTID)
{
    public override void ApplyModification(ActivitySaveDataContainer activities)
    {
        if (activities.m_twilightHallsSessionActive && DifficultyIndex >= 0)
            activities.m_highestCompletedTwilightHallsDifficulty = DifficultyIndex;
    }
}
