namespace MORV.Shared;

/// <summary>The service's rules for a balance: its capacity, conversion, and the time of refills.</summary>
internal static class CurrencyGrant
{
    public static void Give(GrantContext context, CurrencyCreator creator, int amount)
    {
        var session = context.Session;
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
            Convert(context, creator, new CurrencyModification_AddConverted { OriginalRewardAmount = gain }, kept, gain - kept);
        }
        else if (gain > 0)
        {
            Change(context, creator, new CurrencyModification_Add { Bonus = context.Bonus }, gain);
        }

        if (lost > 0)
            context.Changes.Apply(Describe(context, creator, new CurrencyModification_LostRewad(), lost));
    }

    public static void Take(GrantContext context, CurrencyCreator creator, int amount)
    {
        // While the currency is full, no refill time passes. The wait for the next refill starts when it drops below its capacity.
        var session = context.Session;
        var held = session.GetBalance(creator.ProductID);
        if (session.GetCurrencyTemplate(creator.ProductID) is RegeneratingCurrencyTemplate template
            && template.GetCapacity(session) is var capacity && held >= capacity && held - amount < capacity)
        {
            context.Changes.Apply(template.GetRegenCurrencySaveData(session).RestoredAt(session.UtcNow.ToUnixSeconds()));
        }
        Change(context, creator, new CurrencyModification_Subtract(), -amount);
    }

    public static void ConvertExcess(GrantContext context, CurrencyCreator creator)
    {
        var held = context.Session.GetBalance(creator.ProductID);
        if (held > 0 && context.Session.GetCurrencyTemplate(creator.ProductID)?.GetConversionLimit(context.Session) is >= 0 and int limit
            && held > limit)
        {
            Convert(context, creator, new CurrencyModification_SubtractConverted(), limit - held, held - limit);
        }
    }

    private static void Convert(GrantContext context, CurrencyCreator creator, CurrencyModification_Converted mod, int change,
        int converted)
    {
        var rate = context.Session.GetCurrencyTemplate(creator.ProductID)!.ConvertToCurrency;
        mod.ConvertToID = rate.ID;
        mod.ConvertToPrevBalance = context.Session.GetBalance(rate.ID);
        mod.ConvertToNewBalance = int.CreateSaturating(mod.ConvertToPrevBalance + (long)converted * rate.Amount);
        Change(context, creator, mod, change);
        Report(context, rate.GetCreator(context.Session)!, mod.ConvertToNewBalance - mod.ConvertToPrevBalance);
    }

    private static void Change(GrantContext context, CurrencyCreator creator, CurrencyModification mod, int change)
    {
        context.Changes.Apply(Describe(context, creator, mod, change));
        Report(context, creator, mod.Balance - mod.PreModBalance);
    }

    private static CurrencyModification Describe(GrantContext context, CurrencyCreator creator, CurrencyModification mod, int change)
    {
        mod.ID = creator.ProductID;
        mod.PreModBalance = context.Session.GetBalance(mod.ID);
        mod.Balance = int.CreateSaturating((long)mod.PreModBalance + change);
        return mod.Because(context.CreateParams(creator, Math.Abs(change)));
    }

    private static void Report(GrantContext context, ItemCreator creator, int change)
    {
        if (change != 0)
            context.Changes.Events.PostEvent(
                new CurrencyChangedEventData(creator.ProductID, change, context.CreateParams(creator, Math.Abs(change))));
    }
}
