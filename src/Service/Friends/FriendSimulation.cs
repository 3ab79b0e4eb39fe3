namespace MORV.Service;

/// <summary>What the inhabitants do about one real player: they answer invitations, send gifts, and now and then ask first.</summary>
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

    /// <summary>The one way to a player's friends and gifts: as they are now.</summary>
    public static FriendSimulation BringUpToDate(Transaction transaction, string playerID)
    {
        var circle = new FriendSimulation(transaction, playerID);
        circle.Friendships.Tidy(playerID, transaction.UtcNow);
        transaction.World.BringUpToDate(circle);
        circle.Gifts.Tidy(playerID, transaction.UtcNow);
        return circle;
    }

    public void Play(TimeSlot slot, StableRandom luck)
    {
        if (!m_isRead)
            Read();
        if (m_invited.Count > 0)
            AnswerInvitations(slot, luck.For("answer"));
        SendGifts(slot, luck.For("gift"));
        if (luck.For("ask").For(slot.Number) is var asking && asking.Below(Habits.m_hoursBetweenInvitations * TimeSlot.PER_HOUR) == 0)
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

    /// <summary>At any hour: nobody is left waiting until the evening.</summary>
    private void AnswerInvitations(TimeSlot slot, StableRandom luck)
    {
        foreach (var (who, since) in m_invited.ToList())
        {
            // Their mind is made up for the day: asking again at once changes nothing.
            var mood = luck.For(who.Number).For(since.Date.Ticks);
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

    private void SendGifts(TimeSlot slot, StableRandom luck)
    {
        foreach (var friend in m_friends)
        {
            if (friend.DoesDailyChore(luck, slot))
                Settings.m_giftTypes.ForEach(type => Gifts.Send(friend.PlayerID, m_playerID, type, slot.Start));
        }
    }

    private void SendInvitation(TimeSlot slot, StableRandom luck)
    {
        if (Friendships.InvitersOf(m_playerID).Count >= Habits.m_mostWaitingInvitations || !Friendships.HasRoom(m_playerID))
            return;
        var about = m_population.All.Where(inhabitant => inhabitant.IsOnline(slot) && !m_invited.Exists(invited => invited.Who == inhabitant));
        if (about.ToList() is [_, ..] choices && Friendships.Invite(luck.Pick(choices).PlayerID, m_playerID, slot.Start) == PlayerHandleResult.Success)
            m_mailbox.NotifyFriendInvitation();
    }
}
