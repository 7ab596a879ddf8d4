/*
 * Shows the riddles of a battle as marks and keeps their values in step with the statuses given to
 * Add. Created ties each entry of RoguelikeConfig.Datas to a mark and an icon by its Index and
 * leaves it locked. Add unlocks a riddle through Ask when its code first comes, and completes it
 * once the status's Counter isn't zero. When no shown riddle is left unsolved, the final one is
 * unlocked and the others are switched off shortly after. _waitingCodes and _showingCodes carry
 * this progress, while a click goes through Tell to OnClicked.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Home.RoguelikePVE;
using Tovren.State;

namespace Mobu;

/// <summary>How far the player is with the riddles: a mark for each. When all are solved a last one takes their place.</summary>
public class RiddlerFighter : Component
{
    private const string Template = "Prefabs/Battle/RiddlerFighter";
    /// <summary>
    /// Seconds between the final riddle being unlocked and the other marks being switched off.
    /// </summary>
    private const float LeaveTime = .5f;

    [InTemplate] private List<ClassData> _classesData = [];
    [InTemplate] private List<RiddlerStatus> _statuses = [];
    [InTemplate] private List<Sprite> _riddleIcons = [];

    /// <summary>
    /// Codes that haven't come up yet. Remove gives true only while the code is still in here, so
    /// repeated news doesn't ask the same riddle twice.
    /// </summary>
    private readonly List<string> _waitingCodes = [RoguelikeConfig.RiddleStatusCode_1, RoguelikeConfig.RiddleStatusCode_2];
    /// <summary>
    /// Codes unlocked but not solved; once it is empty, CheckToShowFinalCode brings the final
    /// riddle.
    /// </summary>
    private readonly List<string> _showingCodes = [];
    /// <summary>
    /// By riddle code, the card whose ability type and class Tell puts into the message.
    /// </summary>
    private readonly Dictionary<string, CardInfo> _examples = [];
    private readonly List<RiddlerFighterData> _list = RoguelikeConfig.Datas;

    public sealed class ClassData
    {
        public MobuClass cls;
        public Sprite background;
    }

    /// <summary>
    /// Must be set before Add gets a first status with cards, since Ask looks the card up in it.
    /// </summary>
    [NotInTemplate] public BattleState BattleState { get; set; }

    public Listeners<RiddlerFighterData> OnClicked { get; } = new();

    public IReadOnlyList<RiddlerFighterData> Riddles => _list;

    public static RiddlerFighter CreateInstance(SceneObject parent) => Templates.Create(Template, parent).Get<RiddlerFighter>();

    /// <summary>A riddle has come up, or was solved. The same news may come again.</summary>
    public void Add(StatusState status)
    {
        var code = status.Info.statusCode;
        if (_waitingCodes.Remove(code))
        {
            Ask(code, status.AffectedCardIds);
        }
        // Not an else: first news that already has Counter 1 is asked above and completed here in
        // the same call. A code without an entry makes Find give null, which fails the pattern.
        if (status.Counter != 0 && Find(code) is { value: not RiddlerFighterData.VALUE_COMPLETED } riddle)
        {
            // Has to come before CheckToShowFinalCode, which counts what is left in this list.
            _showingCodes.Remove(code);
            riddle.value = RiddlerFighterData.VALUE_COMPLETED;
            riddle.Riddler.View.rtCompleted.SafeActive(true);
            CheckToShowFinalCode();
        }
    }

    protected override void Created()
    {
        foreach (var riddle in _list)
        {
            // Index reaches into both template lists, so each needs an element for the highest
            // Index in the data.
            riddle.Riddler = _statuses[riddle.Index];
            riddle.Icon = _riddleIcons[riddle.Index];
            Unlock(riddle, isOn: false);
            riddle.Riddler.View.button.SetClickListener(() => Tell(riddle));
        }
    }

    /// <summary>In the language of now.</summary>
    private void Tell(RiddlerFighterData riddle)
    {
        // Looked up at the click, not at the unlock. A riddle without an example card, such as the
        // final one, gets an empty text for {desc}.
        var meant = _examples.TryGetValue(riddle.code, out var card) ? GetMessage(card.abilityType, card.partClass) : "";
        riddle.Title = I2L.SafeGet(riddle.i2l_title_key);
        riddle.Message = I2L.SafeGet(riddle.i2l_message_key).Replace("{desc}", meant);
        OnClicked.Invoke(riddle);
    }

    private static void Unlock(RiddlerFighterData riddle, bool isOn)
    {
        riddle.Riddler.View.rtLocked.SafeActive(!isOn);
        riddle.Riddler.View.rtUnlocked.SafeActive(isOn);
    }

    private static string GetMessage(AbilityType abilityType, MobuClass partClass)
    {
        // Melee and ranged share one text: both give a key with "card_attack_" and then the class
        // in lower case. Other types use their own name in lower case.
        var word = abilityType is AbilityType.AttackMelee or AbilityType.AttackRanged ? "attack" : abilityType.ToString().ToLowerInvariant();
        var key = $"Status/status.desc.pve_riddle_card_{word}_{partClass.ToString().ToLowerInvariant()}";
        return I2L.SafeGet(key, key);
    }

    /// <summary>
    /// Null when no entry has the code. Ask and CheckToShowFinalCode use the result untested, so
    /// the codes they pass need an entry.
    /// </summary>
    private RiddlerFighterData Find(string code) => _list.Find(riddle => riddle.code == code);

    /// <summary>The card tells which kind is meant.</summary>
    private void Ask(string code, IReadOnlyList<uint> cards)
    {
        // Only the first affected card counts. Without one, or without its master data, nothing is
        // unlocked and no example is stored.
        if (cards.Count == 0 || Scenes.Find<BattleController>().cards.GetOrCreate(BattleState.GetCard(cards[0]))?.master is not { } card)
        {
            return;
        }
        var (riddle, view) = (Find(code), Find(code).Riddler.View);
        // A class that isn't in the template list leaves the background as it is.
        if (_classesData.Find(known => known.cls == card.partClass)?.background is { } background)
        {
            view.imgClassBG.SafeSprite(background);
        }
        MasterAssetDB.LoadSpriteAsync($"card-tag/{card.abilityType}.png", (_, sprite) => view.imgType.SafeSprite(sprite));
        _examples[code] = card;
        AddShowingCode(riddle);
    }

    private void AddShowingCode(RiddlerFighterData riddle)
    {
        _showingCodes.Add(riddle.code);
        riddle.value = RiddlerFighterData.VALUE_SHOW;
        Unlock(riddle, isOn: true);
    }

    private void CheckToShowFinalCode()
    {
        // Something shown is still unsolved, so the final riddle has to wait.
        if (_showingCodes.Count > 0)
        {
            return;
        }
        AddShowingCode(Find(RoguelikeConfig.RiddleStatusCode_Final));
        Runner.RunAfterSeconds(LeaveTime, () =>
        {
            foreach (var solved in _list.Where(riddle => riddle.code != RoguelikeConfig.RiddleStatusCode_Final))
            {
                solved.Riddler.Owner.Active = false;
            }
        }, this);
    }
}
