/**
 * A form answers with its field where somebody asks for a property of that name: the editor, which
 * reads pasted elements, would take the field for the element's own name.
 */
export function withoutFieldNames(html: string): string {
  if (!/<form/i.test(html)) return html;
  const template = document.createElement('template');
  template.innerHTML = html;
  template.content.querySelectorAll(':not(form)').forEach((element) => {
    element.removeAttribute('name');
    element.removeAttribute('id');
  });
  return template.innerHTML;
}
