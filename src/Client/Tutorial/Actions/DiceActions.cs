namespace MORV.Client;

/// <summary>Determines the result of the next dice roll in a battle.</summary>
public sealed class ForceClientDiceRollAction : OverlayAction
{
    [ReorderableListField] private readonly List<DieRollData> m_forcedRolls = [];

    public IReadOnlyList<DieRollData> ForcedRolls => m_forcedRolls;

    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason) =>
        StartsIf(!DiceVisualizationManager.ShuttingDown, out failReason);

    public override bool StartAction(EventParticipant participant)
    {
        DiceVisualizationManager.Instance.ForceDiceRolls(m_forcedRolls.ConvertAll(roll =>
            new ForcedDieRollEntry { m_dieIndex = roll.DieIndex, m_faceIndex = roll.FaceIndex, m_faceType = roll.FaceType }));
        return true;
    }

    /// <summary>If the dice haven't been rolled by now, their result is random again.</summary>
    public override void CleanUp(EventParticipant participant)
    {
        if (DiceVisualizationManager.IsUsable)
            DiceVisualizationManager.Instance.ClearForcedRolls();
    }

    /// <summary>The result of one die.</summary>
    public sealed class DieRollData : AutoPropertyBase
    {
        private readonly int m_dieIndex;

        /// <summary>If negative, any face of the type.</summary>
        private readonly int m_faceIndex = -1;

        [TemplateIDField(typeof(DieFaceDescriptor))] private readonly int m_faceType;

        public int DieIndex => m_dieIndex;

        public int FaceIndex => m_faceIndex;

        public int FaceType => m_faceType;
    }
}

/// <summary>Makes the service use predetermined dice rolls while the action runs.</summary>
public sealed class ForceServiceDiceRollAction : OverlayAction
{
    /// <summary>The names that these rolls have in the service.</summary>
    private readonly string[] m_forcedRolls = [];

    public IReadOnlyList<string> ForcedRolls => m_forcedRolls;

    protected override bool ShowsOverlay => false;

    public override bool CanStart(EventParticipant participant, out string failReason)
    {
        failReason = m_forcedRolls.Length == 0 ? "ForcedServiceDieRoll has no name specified" : "";
        return m_forcedRolls.Length > 0 && !DiceVisualizationManager.ShuttingDown;
    }

    public override bool StartAction(EventParticipant participant)
    {
        DiceVisualizationManager.Instance.SetNextServiceForcedDiceRolls(m_forcedRolls, clearOnUse: false);
        return true;
    }

    public override void CleanUp(EventParticipant participant)
    {
        if (DiceVisualizationManager.IsUsable)
            DiceVisualizationManager.Instance.SetNextServiceForcedDiceRolls(null, clearOnUse: false);
    }
}

/// <summary>Keeps the rolled dice on the table, so that the player can read them.</summary>
public sealed class FreezeOnDiceOutcomeAction : OverlayAction
{
    protected override bool ShowsOverlay => false;

    public override bool StartAction(EventParticipant participant)
    {
        if (!IsGameManagerUsable || DiceVisualizationManager.ShuttingDown)
            return false;
        DiceVisualizationManager.Instance.PauseOnOutcome = true;
        return true;
    }

    public override void CleanUp(EventParticipant participant)
    {
        if (DiceVisualizationManager.IsUsable)
            DiceVisualizationManager.Instance.PauseOnOutcome = false;
    }
}
