namespace MORV.Client;

/// <summary>The list of a kind's dungeons, and on top of it the dungeon that is asked for.</summary>
internal abstract class DungeonDestination<TKind> : IHomeDestination where TKind : DungeonTypeData
{
    public void Open(HomePhaseDestinationInfo info)
    {
        var dungeons = Session.DungeonSettings.GetAllDungeonsByType<TKind>(Session.Loader);
        if (dungeons.FirstOrDefault() is not { m_type: { } kind })
            return;
        if (!kind.IsUnlocked(Session))
        {
            MessageBox.OK(kind.GetDungeonTypeLockedText(Session.LocSettings));
            return;
        }

        var screens = OnScreen.Of<IDungeonKindOnScreen>(kind);
        screens?.OpenUI();

        // Who has yet to be told what these dungeons are stays at the list.
        var wanted = dungeons.Find(dungeon => dungeon.TID == info.TargetTID);
        if (wanted?.IsUnlocked(Session) == true && wanted.EntryAllowed(Session, Session.UtcNow) && screens?.HasCompletedTutorial() == true)
            wanted.OpenDifficultySelectionUI();
        HomePhase.OpenRelatedStore(info);
    }
}

[Opens(HomePhase.Destination.RotatingDungeon)]
internal sealed class RotatingDungeonDestination : DungeonDestination<RotatingDungeonData>;
