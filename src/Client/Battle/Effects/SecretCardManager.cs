using System.Collections;
using Engine;
using MobuCore.Singleton;

namespace Mobu;

/// <summary>Shows the secrets that open: each above its fighter, and with it wherever it goes.</summary>
[VessaSingleton(VessaSingletonAttribute.Type.ExistsInScene)]
public class SecretCardManager : VessaSingleton<SecretCardManager>
{
    private const string Template = "Prefabs/Battle/SecretCard";

    /// <param name="icon">Where the secret was kept; null for the middle of the card.</param>
    /// <param name="factory">Makes the card and takes it back.</param>
    public void SpawnSecretCard(Transform target, Transform icon, BattleCardInfo card, CardFactory factory) =>
        Templates.Create(Template, Owner).Get<SecretCard>().Open(target, icon, card, factory);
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

    private Transform target;

    public void Open(Transform fighter, Transform from, BattleCardInfo info, CardFactory factory)
    {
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

    private void Follow()
    {
        if (!target.IsMissing())
        {
            Transform.Position = target.Position;
        }
    }

    private IEnumerator Play(CommonCard card, CardFactory factory)
    {
        holder.Owner.Active = false;
        var half = Turn / 2;
        var back = icon.Transform;
        back.TweenScale(IconGrowth, Turn);
        back.TweenLocalBy(holder.LocalPosition + card.Transform.LocalPosition - back.LocalPosition, Turn);
        back.TweenLocalBy(new(0, Hop, 0), half).SetEase(Ease.InOutSine).OnComplete(() => back.TweenLocalBy(new(0, -Hop, 0), half).SetEase(Ease.InOutSine));
        back.TweenRotationBy(new(0, 180 + Edgewise, 0), Turn);
        yield return new WaitSeconds(Turn);

        icon.Alpha = 0;
        holder.Owner.Active = true;
        holder.LocalEuler = new(0, -Edgewise, 0);
        holder.TweenRotation(default, Turn);
        holder.TweenScale(new System.Numerics.Vector3(1.2f, .8f, 1), Squash).OnComplete(() => holder.TweenScale(1, Squash));
        yield return new WaitSeconds(Turn + StayTime);

        factory.RestockObject(card);
        Owner.Destroy();
    }
}
