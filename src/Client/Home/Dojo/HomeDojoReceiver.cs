/*
 * Places creature figures on numbered spawn points when home events ask for it, and hides them
 * again on request. Figures come from HomeMobuFigureCache, stand under the "Fighters" child and
 * are handed back whenever this component is enabled or disabled. A hidden figure stays under that
 * child, so SetPosition can find it by name and wake it.
 */
using System.Linq;
using Engine;

namespace Mobu;

/// <summary>A place at home where creatures stand when somebody sends them there.</summary>
public class HomeDojoReceiver : Component
{
    private const string Everybody = "all";

    private BattleSpawnPoints battleSpawnPoints;
    private Transform fighterFigureHolder;

    protected override void Created()
    {
        fighterFigureHolder = Owner.Find("Fighters").Transform;
        battleSpawnPoints = UIHelper.SafeFindComponent<BattleSpawnPoints>(Transform, "SpawnPoints");
        this.RegisterHomeListener(HomeEventID.OnDojoSetPosition, param => SetPosition((MobuPositionParam)param));
        this.RegisterHomeListener(HomeEventID.OnDojoRemovePosition, param => RemovePosition(((MobuPositionParam)param).mobuId));
    }

    protected override void Enabled() => CleanFigures();

    protected override void Disabled() => CleanFigures();

    private void SetPosition(MobuPositionParam param)
    {
        var place = battleSpawnPoints.FindSpawnPoint(0, param.position).Transform.Position;
        // Names can be compared with ids because LoadFigure names each new figure after its packed
        // id. A known figure is only woken and moved, with no OnDojoSpawnedMobu event.
        if (fighterFigureHolder.Children.FirstOrDefault(figure => figure.Owner.Name == param.mobuId) is { } known)
        {
            known.Owner.Active = true;
            known.Position = place;
        }
        else
        {
            var figure = HomeMobuFigureCache.instance.LoadFigure(param.mobuId, 1);
            figure.Transform.SetParent(fighterFigureHolder, keepWorldPlace: false);
            // Set after the parent: with keepWorldPlace false, a later change of parent would
            // shift the figure.
            figure.Transform.Position = place;
            this.PostHomeEvent(HomeEventID.OnDojoSpawnedMobu, figure);
        }
        ReorderMember();
    }

    private void RemovePosition(string mobuId) => fighterFigureHolder.ForeachChildren(figure =>
    {
        if (mobuId == Everybody || mobuId == figure.Owner.Name)
        {
            figure.Owner.Active = false;
        }
    });

    /// <summary>Whoever stands further up the screen is drawn behind those below.</summary>
    private void ReorderMember()
    {
        // Y is weighted by the screen width, so height outweighs X: at width 1000, Y 2 and X 30
        // give 2030, Y 1 and X 900 give 1900. The list is a copy, since MoveFirst reorders the
        // children.
        var figures = fighterFigureHolder.Children.Select(figure => (Figure: figure, Key: (int)(figure.Position.Y * Screen.Width + figure.Position.X))).ToList();
        var threshold = figures.Aggregate(0, (least, entry) => least == 0 || entry.Key < least ? entry.Key : least);
        foreach (var (figure, key) in figures)
        {
            if (key >= threshold)
            {
                figure.MoveFirst();
                threshold = key;
            }
        }
    }

    private void CleanFigures() => fighterFigureHolder.ForeachChildren(figure =>
    {
        if (figure.Owner.Active)
        {
            // Without force this does nothing away from home, nor for a figure that the cache has
            // forgotten.
            HomeMobuFigureCache.RestockFigure(figure.Owner.Get<DynamicMobuFigure>(), force: false);
        }
    });
}
