using System.Linq;
using UIManagement;

namespace Mobu;

/// <summary>For developers: rows of creatures with their cards, with what the player has.</summary>
public class CreatureRowsView : BaseUIView
{
    protected override void OnBeforeShow(object initData)
    {
        foreach (var (row, mobu) in Owner.GetAllBelow<MobuWithCardsView>().Zip(GameServerAPI.MobusData.Items))
        {
            row.Setup(mobu);
        }
    }
}
