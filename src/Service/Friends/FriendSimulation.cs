namespace MORV.Service;

/// <summary>What inhabitants do for one real player: they answer invitations, send gifts, and sometimes send an invitation themselves.</summary>
internal sealed class FriendSimulation : ISimulation
{
    private readonly Transaction m_transaction;
    private readonly string m_playerID;
    private readonly Population m_population;
    private readonly Mailbox m_mailbox;
    private readonly List<(Inhabitant Who, DateTime Since)> m_invited = [];
    private readonly List<Inhabitant> m_friends = [];
    private bool m_isRead;

    private FriendSimulation(Transaction transaction, string playerID)
    {
        m_transaction = transaction;
        m_playerID = playerID;
        m_population = transaction.World.Population;
        m_mailbox = new(transaction, playerID);
        Settings = FriendSettings.Of(transaction.Catalogue.Loader);
        Friendships = new(transaction.Database, Settings);
        Gifts = new(transaction.Database, Settings);
    }

    public FriendSettings Settings { get; }
    public Friendships Friendships { get; }
    public Gifts Gifts { get; }

    public string Key => KeyOf(m_playerID);

    private InhabitantSettings Habits => m_population.Settings;

    public static string KeyOf(string playerID) => $"friends/{playerID}";

    /// <summary>Opens a player's friends and gifts, after bringing them up to date.</summary>
    public static FriendSimulation BringUpToDate(Transaction transaction, string playerID)
    {
        var simulation = new FriendSimulation(transaction, playerID);
        simulation.Friendships.Tidy(playerID, transaction.UtcNow);
        transaction.World.BringUpToDate(simulation);
        simulation.Gifts.Tidy(playerID, transaction.UtcNow);
        return simulation;
    }

    public void Play(TimeSlot slot, StableRandom random)
    {
        if (!m_isRead)
            Read();
        if (m_invited.Count > 0)
            AnswerInvitations(slot, random.For("answer"));
        SendGifts(slot, random.For("gift"));
        if (random.For("ask").For(slot.Number) is var asking && asking.Below(Habits.m_hoursBetweenInvitations * TimeSlot.PER_HOUR) == 0)
            SendInvitation(slot, asking.For("who"));
    }

    private void Read()
    {
        m_isRead = true;
        m_friends.AddRange(Friendships.OthersOf(m_playerID, Relation.Friend).Select(m_population.Find).OfType<Inhabitant>());
        foreach (var invitation in Friendships.Of(m_playerID, Relation.Invited))
        {
            if (m_population.Find(invitation.OtherID) is { } inhabitant)
                m_invited.Add((inhabitant, invitation.Since));
        }
    }

    /// <summary>Inhabitants answer at any hour, so that players don't have to wait until the evening.</summary>
    private void AnswerInvitations(TimeSlot slot, StableRandom random)
    {
        foreach (var (who, since) in m_invited.ToList())
        {
            // The decision is the same for a whole day, so asking again at once doesn't change it.
            var mood = random.For(who.Number).For(since.Date.Ticks);
            if (slot.Start < since.AddMinutes(1 + mood.For("delay").Below(Habits.m_slowestAnswerMinutes - TimeSlot.MINUTES)))
                continue;

            m_invited.Remove((who, since));
            if (!mood.Chance(Habits.m_acceptChance))
            {
                Friendships.Decline(who.PlayerID, m_playerID);
                m_mailbox.NotifyInvitationDeclined(Handles.Find(m_transaction.Database, who.PlayerID)!.Name);
                continue;
            }
            if (Friendships.Accept(who.PlayerID, m_playerID, slot.Start) == PlayerHandleResult.Success)
                m_friends.Add(who);
        }
    }

    private void SendGifts(TimeSlot slot, StableRandom random)
    {
        foreach (var friend in m_friends)
        {
            if (friend.DoesDailyChore(random, slot))
                Settings.m_giftTypes.ForEach(type => Gifts.Send(friend.PlayerID, m_playerID, type, slot.Start));
        }
    }

    private void SendInvitation(TimeSlot slot, StableRandom random)
    {
        if (Friendships.InvitersOf(m_playerID).Count >= Habits.m_mostWaitingInvitations || !Friendships.HasRoom(m_playerID))
            return;
        var online = m_population.All.Where(inhabitant => inhabitant.IsOnline(slot) && !m_invited.Exists(invited => invited.Who == inhabitant));
        if (online.ToList() is [_, ..] choices
            && Friendships.Invite(random.Pick(choices).PlayerID, m_playerID, slot.Start) == PlayerHandleResult.Success)
            m_mailbox.NotifyFriendInvitation();
    }
}
