using System.Reflection;

namespace MORV.Shared;

/// <summary>
/// The changes that a call to the service makes. Each modification is applied to the session at once, with the same code that the game will
/// use, and is added to the response. Therefore both sides end up with the same data.
/// </summary>
/// <remarks>Each area adds its own types of changes in a file <c>PlayerChanges.Area.cs</c>.</remarks>
public sealed partial class PlayerChanges(GameSession session)
{
    private static readonly PropertyInfo[] sm_areas =
        [.. typeof(InventoryModifyingResponseMessage).GetProperties().Where(area => area.CanWrite && !area.PropertyType.IsValueType)];

    public GameSession Session => session;

    /// <summary>All changes that have been applied so far.</summary>
    public InventoryModifyingResponseMessage Answer { get; } = new();

    /// <summary>The events caused by the changes, which goals count.</summary>
    public EventDispatcher Events { get; } = new QueuedInPlaceEventDispatcher();

    /// <summary>Copies the changes to the response of a call.</summary>
    /// <returns>The names of changed areas for which the response has no property.</returns>
    public List<string> CopyTo(object? answer)
    {
        // This response contains all of the player's data anyway.
        if (answer is InitPlayerDataResponseMessage)
            return [];
        if (answer is IHasModifications holder)
        {
            holder.Modifications = Answer;
            return [];
        }

        List<string> omitted = [];
        foreach (var area in sm_areas)
        {
            if (area.GetValue(Answer) is not { } changed)
                continue;
            if (area.DeclaringType!.IsInstanceOfType(answer))
                area.SetValue(answer, changed);
            else
                omitted.Add(area.Name);
        }
        return omitted;
    }

    public void Apply(UserSaveModification mod)
    {
        (Answer.UserDataMods ??= new()).Mods.Add(mod);
        session.UpdateUserData(new UserSaveModifications { Mods = [mod] });
        if (mod is UserSaveModification_PlayerProgress progress && progress.NewLevel != progress.PrevLevel)
            Events.PostEvent(new PlayerEventData(progress.NewLevel));
    }

    public void Apply(TeamsModifications mods)
    {
        (Answer.TeamMods ??= new()).Merge(mods);
        session.UpdateTeams(mods);
    }

    public void Apply(AlertsModifications mods)
    {
        (Answer.AlertMods ??= new()).Merge(mods);
        session.UpdateAlerts(mods);
    }

    /// <summary>
    /// Draws the random seed of the next battle. It is never 0, which would keep the old seed, or -1, which means that there is none.
    /// </summary>
    public void NewCombatSeed() => Apply(new TeamsModifications { Seed = session.RNG.Next(1, int.MaxValue) });
}
