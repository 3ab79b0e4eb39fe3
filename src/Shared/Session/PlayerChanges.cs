using System.Reflection;

namespace MORV.Shared;

/// <summary>
/// What one call of the service changes. Each modification is applied to the session at once, by the code that the game
/// will run, and kept for the answer: so both sides end up equal.
/// </summary>
/// <remarks>Each area adds its own kinds in a file <c>PlayerChanges.Area.cs</c>.</remarks>
public sealed partial class PlayerChanges(GameSession session)
{
    private static readonly PropertyInfo[] sm_areas =
        [.. typeof(InventoryModifyingResponseMessage).GetProperties().Where(area => area.CanWrite && !area.PropertyType.IsValueType)];

    public GameSession Session => session;

    /// <summary>All that has been applied so far.</summary>
    public InventoryModifyingResponseMessage Answer { get; } = new();

    /// <summary>What happened to the player on the way, for goals to count.</summary>
    public EventDispatcher Events { get; } = new QueuedInPlaceEventDispatcher();

    /// <summary>Gives the changes to the answer of a call.</summary>
    /// <returns>The names of the changed areas that it has no place for.</returns>
    public List<string> CopyTo(object? answer)
    {
        // That one brings the whole state.
        if (answer is InitPlayerDataResponseMessage)
            return [];
        if (answer is IHasModifications holder)
        {
            holder.Modifications = Answer;
            return [];
        }

        List<string> untold = [];
        foreach (var area in sm_areas)
        {
            if (area.GetValue(Answer) is not { } changed)
                continue;
            if (area.DeclaringType!.IsInstanceOfType(answer))
                area.SetValue(answer, changed);
            else
                untold.Add(area.Name);
        }
        return untold;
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

    /// <summary>Draws the seed of the next battle: never 0, which would keep the old one, nor the mark for none.</summary>
    public void NewCombatSeed() => Apply(new TeamsModifications { Seed = session.RNG.Next(1, int.MaxValue) });
}
