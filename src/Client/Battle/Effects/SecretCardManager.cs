using System;
using System.Collections;
using System.Linq;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Shows the secrets that open: each above its fighter, and with it wherever it goes.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.ExistsInScene)]
public class SecretCardManager : VessaSingleton<SecretCardManager>
{
    private const string Template = "Prefabs/Battle/SecretCard";

    /// <param name="icon">Where the secret was kept; null for the place of the card.</param>
    /// <param name="factory">Makes the card and takes it back.</param>
    public void SpawnSecretCard(FighterFigure fighter, Transform icon, BattleCardInfo card, CardFactory factory) =>
        Templates.Create(Template, Owner).Get<SecretCard>().Open(fighter, icon, card, factory);
}

/// <summary>A small back turns over and has become a card.</summary>
public class SecretCard : Component
{
    private const float Turn = .5f;
    private const float Squash = .25f;
    private const float StayTime = 2;
    private const float Edgewise = 89.9f;
    private const float IconGrowth = 1.82f;
    private const float Hop = 20;

    public Graphic icon;

    /// <summary>Holds the card by its lower edge.</summary>
    public Transform holder;

    private FighterFigure target;

    /// <summary>One blow may open several secrets of a fighter. Each lies beside the one before it, towards the middle.</summary>
    private float aside;

    public void Open(FighterFigure fighter, Transform from, BattleCardInfo info, CardFactory factory)
    {
        var before = Transform.Parent.Children.Count(other => other.Owner.Get<SecretCard>()?.target == fighter);
        aside = before * Transform.Size.X * (fighter.Transform.Position.X < 0 ? 1 : -1);
        target = fighter;
        Follow();
        if (!from.IsMissing())
        {
            icon.Transform.Position = from.Position;
        }
        var card = factory.NewNormalCard(info, holder);
        card.Transform.AnchoredPosition = new(0, card.Transform.Size.Y / 2);
        card.castable = false;
        Run(Play(card, factory));
    }

    protected override void LateUpdate() => Follow();

    /// <summary>Above its head, so that nothing of the fight is hidden, but always whole on the screen.</summary>
    private void Follow()
    {
        if (target.IsMissing() || !Transform.Parent.TryPointToLocal(new(target.Top.X, target.Top.Y), out var top))
        {
            return;
        }
        var room = Transform.Parent.Rect;
        var half = Transform.Size.X / 2;
        Transform.LocalPosition = new(Math.Clamp(top.X, room.XMin + half, room.XMax - half) + aside, Math.Min(top.Y, room.YMax - Transform.Size.Y), 0);
    }

    private IEnumerator Play(CommonCard card, CardFactory factory)
    {
        holder.Owner.Active = false;
        var (half, size) = (Turn / 2, GameDefines.CardCastScale);
        var back = icon.Transform;
        back.TweenScale(IconGrowth, Turn);
        back.TweenLocalBy(holder.LocalPosition + card.Transform.LocalPosition * size - back.LocalPosition, Turn);
        back.TweenLocalBy(new(0, Hop, 0), half).SetEase(Ease.InOutSine).OnComplete(() => back.TweenLocalBy(new(0, -Hop, 0), half).SetEase(Ease.InOutSine));
        back.TweenRotationBy(new(0, 180 + Edgewise, 0), Turn);
        yield return new WaitSeconds(Turn);

        icon.Alpha = 0;
        holder.Owner.Active = true;
        holder.LocalEuler = new(0, -Edgewise, 0);
        holder.TweenRotation(default, Turn);
        holder.LocalScale = new(size);
        holder.TweenScale(new System.Numerics.Vector3(1.2f, .8f, 1) * size, Squash).OnComplete(() => holder.TweenScale(size, Squash));
        yield return new WaitSeconds(Turn + StayTime);

        factory.RestockObject(card);
        Owner.Destroy();
    }
}
