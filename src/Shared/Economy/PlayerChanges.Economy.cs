using Platform.Accounting;

namespace MORV.Shared;

/// <summary>Changes of currencies.</summary>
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

    /// <summary>Gives every regenerating currency what the time since its last refill has brought.</summary>
    public void RefreshRegenerating()
    {
        var work = new GrantContext(this, AccountingHelpers.STAMINA_RESTORE_REASON);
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
            work.Grant(creator.ProductID, balance - held.Balance);
            if (restored != record.LastRestoreTime)
                Apply(record.RestoredAt(restored));
        }
    }

    /// <summary>
    /// Tells balance and clock of every regenerating currency as they stand, which mends a game that has missed a refill.
    /// </summary>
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

    /// <summary>Converts what lies above its limit, of every currency.</summary>
    public void ConvertCurrencies()
    {
        var work = new GrantContext(this, AccountingHelpers.CURRENCY_CONVERT, LedgerReason.Convert);
        foreach (var creator in Session.ItemFactory.CurrencyCreators)
            CurrencyGrant.ConvertExcess(work, creator);
    }
}
