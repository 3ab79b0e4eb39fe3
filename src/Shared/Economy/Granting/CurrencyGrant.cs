namespace MORV.Shared;

/// <summary>The service's rules for one balance: capacity, conversion, and the clock of what refills.</summary>
internal static class CurrencyGrant
{
    public static void Give(GrantContext work, CurrencyCreator creator, int amount)
    {
        var session = work.Session;
        var template = session.GetCurrencyTemplate(creator.ProductID);
        var held = session.GetBalance(creator.ProductID);
        var lost = template is RegeneratingCurrencyTemplate { ClampingStyle: CurrencyTemplate.CurrencyClampingStyle.Hard } clamped
            ? amount - Math.Clamp(clamped.GetCapacity(session) - held, 0, amount)
            : 0;
        var gain = amount - lost;

        var limit = template?.GetConversionLimit(session) ?? MORVConsts.INVALID_CONVERSION_LIMIT;
        if (gain > 0 && limit >= 0 && (long)held + gain > limit)
        {
            var kept = Math.Max(limit - held, 0);
            Convert(work, creator, new CurrencyModification_AddConverted { OriginalRewardAmount = gain }, kept, gain - kept);
        }
        else if (gain > 0)
        {
            Change(work, creator, new CurrencyModification_Add { Bonus = work.Bonus }, gain);
        }

        if (lost > 0)
            work.Changes.Apply(Describe(work, creator, new CurrencyModification_LostRewad(), lost));
    }

    public static void Take(GrantContext work, CurrencyCreator creator, int amount)
    {
        // A full store owes no time: the wait for the next refill begins when something is missing.
        var session = work.Session;
        var held = session.GetBalance(creator.ProductID);
        if (session.GetCurrencyTemplate(creator.ProductID) is RegeneratingCurrencyTemplate template
            && template.GetCapacity(session) is var capacity && held >= capacity && held - amount < capacity)
        {
            work.Changes.Apply(template.GetRegenCurrencySaveData(session).RestoredAt(session.UtcNow.ToUnixSeconds()));
        }
        Change(work, creator, new CurrencyModification_Subtract(), -amount);
    }

    public static void ConvertExcess(GrantContext work, CurrencyCreator creator)
    {
        var held = work.Session.GetBalance(creator.ProductID);
        if (held > 0 && work.Session.GetCurrencyTemplate(creator.ProductID)?.GetConversionLimit(work.Session) is >= 0 and int limit
            && held > limit)
        {
            Convert(work, creator, new CurrencyModification_SubtractConverted(), limit - held, held - limit);
        }
    }

    private static void Convert(GrantContext work, CurrencyCreator creator, CurrencyModification_Converted mod, int change,
        int converted)
    {
        var rate = work.Session.GetCurrencyTemplate(creator.ProductID)!.m_convertToCurrency;
        mod.ConvertToID = rate.ID;
        mod.ConvertToPrevBalance = work.Session.GetBalance(rate.ID);
        mod.ConvertToNewBalance = int.CreateSaturating(mod.ConvertToPrevBalance + (long)converted * rate.Amount);
        Change(work, creator, mod, change);
        Report(work, rate.GetCreator(work.Session)!, mod.ConvertToNewBalance - mod.ConvertToPrevBalance);
    }

    private static void Change(GrantContext work, CurrencyCreator creator, CurrencyModification mod, int change)
    {
        work.Changes.Apply(Describe(work, creator, mod, change));
        Report(work, creator, mod.Balance - mod.PreModBalance);
    }

    private static CurrencyModification Describe(GrantContext work, CurrencyCreator creator, CurrencyModification mod, int change)
    {
        mod.ID = creator.ProductID;
        mod.PreModBalance = work.Session.GetBalance(mod.ID);
        mod.Balance = int.CreateSaturating((long)mod.PreModBalance + change);
        return mod.Because(work.CreateParams(creator, Math.Abs(change)));
    }

    private static void Report(GrantContext work, ItemCreator creator, int change)
    {
        if (change != 0)
            work.Changes.Events.PostEvent(
                new CurrencyChangedEventData(creator.ProductID, change, work.CreateParams(creator, Math.Abs(change))));
    }
}
