namespace MORV.Shared;

/// <summary>Refuses some results of a roll; the dice are then rolled again.</summary>
public abstract class DieRollRestriction
{
    public abstract bool Accepts(DieRollOutcomeSet outcomes);
}

/// <summary>Dice that are rolled together: those of a skill, of a move on the board, of a stash.</summary>
public sealed class DieCollection(IEnumerable<ItemInstance>? dice = null)
{
    /// <summary>Keeps a battle from hanging if a restriction can never be met, for example because of a forced face.</summary>
    private const int MAX_ROLLS = 1000;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(DieCollection));

    private readonly List<ItemInstance> m_dice = [.. dice ?? []];
    private readonly Dictionary<int, TalentInstance> m_talentSources = [];

    public IReadOnlyList<ItemInstance> Dice => m_dice;

    /// <summary>Creates one new die that doesn't belong to anybody, or none if the template can't be loaded.</summary>
    public static DieCollection Create(int dieTID, GameSession session) =>
        new(ItemInstance.Create(session.Loader.LoadAsset<InventoryItemTemplate>(dieTID), null, 0, session) is { } die ? [die] : []);

    /// <param name="forcedRolls">Forced results by die index: a face index or, if that is negative, a face type. They use no random numbers.</param>
    /// <param name="into">An earlier result to reuse, which must no longer be needed.</param>
    public DieRollOutcomeSet Roll(
        RNGContainer rng, DieRollRestriction? restriction = null,
        IReadOnlyDictionary<int, (int FaceIndex, int FaceType)>? forcedRolls = null, DieRollOutcomeSet? into = null)
    {
        var outcomes = into ?? new DieRollOutcomeSet();
        for (var attempt = 0; attempt < MAX_ROLLS; attempt++)
        {
            outcomes.Clear();
            for (var i = 0; i < m_dice.Count; i++)
            {
                if (m_dice[i].NumFaces is > 0 and var faces)
                    outcomes.AddOutcome(Force(i, forcedRolls) ?? Show(i, rng.Next(0, faces), forced: false, outcomes.TakeSpare()));
            }
            if (restriction?.Accepts(outcomes) != false)
                return outcomes;
        }
        sm_log.Warning($"{restriction!.GetType().Name} refused {MAX_ROLLS} rolls; the last one is kept");
        return outcomes;
    }

    /// <summary>Creates the outcomes of a roll that was made elsewhere.</summary>
    public DieRollOutcomeSet MakeOutcomeSetFromRolls(IReadOnlyList<int> faceIndexes)
    {
        var outcomes = new DieRollOutcomeSet();
        for (var i = 0; i < Math.Min(faceIndexes.Count, m_dice.Count); i++)
            outcomes.AddOutcome(Show(i, faceIndexes[i], forced: true));
        return outcomes;
    }

    public bool DuplicateDie(int dieIndex, TalentInstance talentContext)
    {
        if (m_dice.ElementAtOrDefault(dieIndex) is not { } die)
            return false;
        m_talentSources[m_dice.Count] = talentContext;
        m_dice.Add(ItemInstance.Create(die.Template, die.ParentIndex, m_dice.Count, die.SaveData, die.Owner, die.Session)!);
        return true;
    }

    /// <summary>Returns the talent that has added a die, or null if the die belongs to the hero.</summary>
    public TalentInstance? GetTalentSource(int dieIndex) => m_talentSources.GetValueOrDefault(dieIndex);

    private DieRollOutcome? Force(int dieIndex, IReadOnlyDictionary<int, (int FaceIndex, int FaceType)>? forcedRolls)
    {
        if (forcedRolls is null || !forcedRolls.TryGetValue(dieIndex, out var forced))
            return null;
        if (forced.FaceIndex < 0)
            return DieRollOutcome.ForFaceType(m_dice[dieIndex], dieIndex, forced.FaceType);
        if (forced.FaceIndex < m_dice[dieIndex].NumFaces)
            return Show(dieIndex, forced.FaceIndex, forced: true);

        sm_log.Warning($"Die {dieIndex} can't be forced to face {forced.FaceIndex}, which it doesn't have; it is rolled instead");
        return null;
    }

    private DieRollOutcome? Show(int dieIndex, int faceIndex, bool forced, DieRollOutcome? spare = null)
    {
        var outcome = m_dice[dieIndex].GetRollOutcomeForFaceIndex(faceIndex, spare);
        outcome?.DieIndex = dieIndex;
        outcome?.Forced = forced;
        return outcome;
    }
}
