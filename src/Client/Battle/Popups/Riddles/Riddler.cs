using System.Collections.Generic;
using System.Numerics;
using Engine;
using Home.RoguelikePVE;
using Tovren.State;

namespace Mobu;

/// <summary>The riddles of a battle, with a bubble that says what one of them asks.</summary>
public class Riddler : Component
{
    private const string Template = "Prefabs/Battle/Riddler";

    [InTemplate] private RiddlerMessage _message;

    /// <summary>Where the bubble is tied to the mark of a riddle, by the riddle's place.</summary>
    [InTemplate] private List<Vector2> _pivots = [];

    private bool _showedIntro;

    [NotInTemplate] public BattleState BattleState { get; set; }

    public RiddlerFighter RiddlerFighter { get; private set; }

    public bool IsTelling => _message.Owner.Active;

    public static Riddler CreateInstnace(SceneObject parent) => Templates.Create(Template, parent).Get<Riddler>();

    public void SetRiddlerFighter(RiddlerFighter riddlerFighter)
    {
        RiddlerFighter = riddlerFighter;
        riddlerFighter.OnClicked.Add(ClickOnStatus);
    }

    public void AddStatus(StatusState status)
    {
        RiddlerFighter.Add(status);
        if (!_showedIntro)
        {
            _showedIntro = true;
            RiddleIntro.ShowPopup();
        }
    }

    public void OnClick_Outside() => _message.Owner.Active = false;

    public void ShowMessage() => _message.Owner.Active = true;

    protected override void Created() => OnClick_Outside();

    /// <summary>Who only watches has nothing to solve.</summary>
    protected override void Enabled() =>
        _showedIntro = Locators.DataSystem.Get<UserFeatureMarkerData>().skipRiddleIntro || !Scenes.Find<BattleController>().rules.Plays;

    private void ClickOnStatus(RiddlerFighterData riddle)
    {
        if (riddle.Index >= 0 && riddle.Index < _pivots.Count)
        {
            _message.Transform.Pivot = _pivots[riddle.Index];
        }
        _message.Transform.Position = riddle.Riddler.Transform.Position;
        _message.Show(riddle);
        ShowMessage();
    }
}

/// <summary>What a riddle asks, or that it isn't there yet.</summary>
public class RiddlerMessage : Component
{
    public Label title;
    public Label message;
    public Image icon;
    public SceneObject lockIcon;

    public void Show(RiddlerFighterData riddle)
    {
        title.SafeText(riddle.Title);
        message.SafeText(riddle.IsLocked ? I2L.SafeGet("riddle_not_asked_yet") : riddle.Message);
        icon.SafeSprite(riddle.Icon);
        icon.SafeActive(!riddle.IsLocked);
        lockIcon.SafeActive(riddle.IsLocked);
    }
}
