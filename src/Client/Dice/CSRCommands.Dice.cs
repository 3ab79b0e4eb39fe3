namespace MORV.Client;

// Commands that set the results of the next rolls. In combat the game itself rolls, on boards the service does.
public sealed partial class CSRCommands
{
    private const string DICE = "Dice";

    [CSRCommand(m_category = DICE, m_docsURL = DOC_URL, m_description = "forces a die face to appear for the specified side")]
    private void ForceClientSingleDieDieRoll(
        [CSRParameterIntRange(0, 20)] int dieIndex, [CSRParameterIntRange(0, MAX_DIE_FACE_INDEX)] int faceIndex) =>
        DiceVisualizationManager.Instance.ForceSingleDieRoll(dieIndex, faceIndex, faceType: tid.NULL);

    [CSRCommand(m_category = DICE, m_docsURL = DOC_URL, m_description = "forces the next client dice roll to the specified face values")]
    private void ForceNextClientDiceRoll(
        [CSRParameterIntRange(-1, MAX_DIE_FACE_INDEX)] int faceIndex0 = -1,
        [CSRParameterIntRange(-1, MAX_DIE_FACE_INDEX)] int faceIndex1 = -1,
        [CSRParameterIntRange(-1, MAX_DIE_FACE_INDEX)] int faceIndex2 = -1,
        [CSRParameterIntRange(-1, MAX_DIE_FACE_INDEX)] int faceIndex3 = -1,
        [CSRParameterIntRange(-1, MAX_DIE_FACE_INDEX)] int faceIndex4 = -1,
        [CSRParameterIntRange(-1, MAX_DIE_FACE_INDEX)] int faceIndex5 = -1)
    {
        int[] faces = [faceIndex0, faceIndex1, faceIndex2, faceIndex3, faceIndex4, faceIndex5];
        DiceVisualizationManager.Instance.ForceDiceRolls(
            [.. faces.TakeWhile(face => face != -1).Select((face, die) => new ForcedDieRollEntry { m_dieIndex = die, m_faceIndex = face })]);
    }

    [CSRCommand(m_category = DICE, m_docsURL = DOC_URL, m_description = "clears all forced die rolls.")]
    private void ClearClientForcedDieRolls() => DiceVisualizationManager.Instance.ClearForcedRolls();

    [CSRCommand(m_category = DICE, m_docsURL = DOC_URL, m_description = "forces the next service dice roll to the specified face values.")]
    private void ForceNextServiceDiceRoll(
        [CSRParameterIntRange(-1, MAX_DIE_FACE_INDEX)] int faceIndex0 = -1,
        [CSRParameterIntRange(-1, MAX_DIE_FACE_INDEX)] int faceIndex1 = -1,
        [CSRParameterIntRange(-1, MAX_DIE_FACE_INDEX)] int faceIndex2 = -1,
        [CSRParameterIntRange(-1, MAX_DIE_FACE_INDEX)] int faceIndex3 = -1,
        [CSRParameterIntRange(-1, MAX_DIE_FACE_INDEX)] int faceIndex4 = -1,
        [CSRParameterIntRange(-1, MAX_DIE_FACE_INDEX)] int faceIndex5 = -1)
    {
        int[] faces = [faceIndex0, faceIndex1, faceIndex2, faceIndex3, faceIndex4, faceIndex5];
        if (faceIndex0 < 0)
            CSR.SubSys.Error("No faces to set!");
        else
            Player.CSRForceNextServiceDiceRoll($"{Guid.NewGuid()}", [.. faces.TakeWhile(face => face >= 0)], new CSRNetworkErrorHandler(
                () => ForceNextServiceDiceRoll(faceIndex0, faceIndex1, faceIndex2, faceIndex3, faceIndex4, faceIndex5)));
    }

    [CSRCommand(m_category = DICE, m_docsURL = DOC_URL,
        m_description = "Tells the service to treat the last unused forced die roll as a tie if used on a Casino Tile")]
    private void MakeForcedDieRollACasinoTie() => DiceVisualizationManager.Instance.DuplicateForcedDieRoll();
}
