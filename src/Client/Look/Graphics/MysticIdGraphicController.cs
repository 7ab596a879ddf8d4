/*
 * Swaps the attachments in a creature's class and number slots to match the texts given to Init.
 * Update waits until both texts are there, then calls SyncId once and again whenever the sign of
 * the world scale on X changes, so the slots are not rewritten each frame.
 */
using Engine;
using Engine.Figures;

namespace Brelvane.MobuMixer.Vessa;

/// <summary>Writes a creature's number and class onto its body, readable also when the figure looks the other way.</summary>
public sealed class MysticIdGraphicController : Component
{
    private const int Places = 6;

    private SkeletonGraphic _graphic;
    private string _bodyClass;
    private string _bodyId;
    private bool _isStarted;
    private bool _isFlipped;

    /// <summary>
    /// Clearing _isStarted makes the next Update write the new texts even when the direction is
    /// unchanged.
    /// </summary>
    public void Init(string bodyClass, string bodyId) => (_bodyClass, _bodyId, _isStarted) = (bodyClass, bodyId, false);

    protected override void Created() => _graphic = Get<SkeletonGraphic>();

    protected override void Update()
    {
        if (string.IsNullOrEmpty(_bodyClass) || string.IsNullOrEmpty(_bodyId))
        {
            return;
        }
        var flipped = Transform.WorldScale.X < 0;
        if (!_isStarted || flipped != _isFlipped)
        {
            _isStarted = true;
            SyncId(flipped);
        }
    }

    public void SyncId(bool flipped)
    {
        _isFlipped = flipped;
        if (_graphic.Skeleton is not { } skeleton)
        {
            return;
        }
        if (skeleton.FindSlot("body-class") != null)
        {
            skeleton.SetAttachment("body-class", "body-class-" + _bodyClass);
        }
        for (var place = 0; place < Places; place++)
        {
            // For the id "12", "1" goes to slot f and "2" to e; flipped, they go to a and b and
            // use the -flipx attachments. The remaining places are emptied, and digits past the
            // sixth are not shown.
            var slot = $"body-id-{(char)(flipped ? 'a' + place : 'f' - place)}";
            if (skeleton.FindSlot(slot) == null)
            {
                return;
            }
            var letter = place < _bodyId.Length ? _bodyId[place] : ' ';
            skeleton.SetAttachment(slot, char.IsAsciiDigit(letter) ? $"body-id-0{letter}-{_bodyClass}{(flipped ? "-flipx" : "")}" : null);
        }
    }
}
