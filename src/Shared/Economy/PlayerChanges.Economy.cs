using Platform.Accounting;

namespace MORV.Shared;

/// <summary>Changes to currencies.</summary>
public sealed partial class PlayerChanges
{
    public void Apply(CurrencyModification mod)
    {
        ((Answer.CurrencyMods ??= new()).Mods ??= []).Add(mod);
        Session.UpdateCurrencies([mod], queueCurrencyTravel: false, updateExchange: true, nameof(PlayerChanges));
    }

    public void Apply(RegeneratingCurrencySaveData restoreInfo)
    {
        var infos = (Answer.CurrencyMods ??= new()).RestoreInfo ??= [];
        infos.RemoveAll(info => info.ID == restoreInfo.ID);
        infos.Add(restoreInfo);
        Session.CurrencySaveData.UpdateCurrencies([restoreInfo]);
    }

    /// <summary>Grants every regenerating currency what has accrued since its last refill.</summary>
    public void RefreshRegenerating()
    {
        var context = new GrantContext(this, AccountingHelpers.STAMINA_RESTORE_REASON);
        foreach (var creator in Session.ItemFactory.CurrencyCreators.OfType<MORVCurrencyCreator>())
        {
            if (creator.GetTemplate(Session.Loader) is not RegeneratingCurrencyTemplate template
                || Session.GetCurrencySaveData(creator.ProductID) is not { } held)
            {
                continue;
            }

            var record = template.GetRegenCurrencySaveData(Session);
            var (balance, restored) = template.Restore(record, held.Balance, template.GetCapacity(Session),
                Session.UtcNow.ToUnixSeconds());
            context.Grant(creator.ProductID, balance - held.Balance);
            if (restored != record.LastRestoreTime)
                Apply(record.RestoredAt(restored));
        }
    }

    /// <summary>Sends the balance and refill time of every regenerating currency again, which corrects a game that has missed a refill.</summary>
    public void RestateRegenerating()
    {
        foreach (var held in Session.CurrencySaveData.CurrencyInfos)
        {
            if (Session.CurrencySaveData.GetRegeneratingCurrencySaveData(held.ID) is not { } record)
                continue;
            Apply(new CurrencyModification_LoadFromStorage { ID = held.ID, Balance = held.Balance });
            Apply(record);
        }
    }

    /// <summary>Converts the excess of every currency that is above its limit.</summary>
    public void ConvertCurrencies()
    {
        var context = new GrantContext(this, AccountingHelpers.CURRENCY_CONVERT, LedgerReason.Convert);
        foreach (var creator in Session.ItemFactory.CurrencyCreators)
            CurrencyGrant.ConvertExcess(context, creator);
    }
}
